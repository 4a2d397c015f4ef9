/**
 * Marks the page with the class "typing" while the keyboard of a phone may be open. A style could find
 * that out by itself, with `:has(:focus)`, but then every change of the page would take longer.
 */
export function markTyping(): void {
  const { classList } = document.documentElement;
  const mark = () => {
    const isTyping = isInField();
    classList.toggle('typing', isTyping);
    // The fields move back when the keyboard closes. If that happened at once, the tap that left the field
    // would hit another element.
    if (isTyping) setTimeout(mark, 300);
  };
  document.addEventListener('focusin', () => {
    if (isInField() && !classList.contains('typing')) mark();
  });
}

const isInField = () => document.activeElement?.matches(':read-write') ?? false;

/** The keyboard leaves little room: the field and its label are scrolled into view. */
export function keepFieldInSight(): void {
  const show = () => {
    const field = document.activeElement;
    if (isInField()) (field?.closest('label') ?? field)?.scrollIntoView({ block: 'nearest' });
  };
  document.addEventListener('focusin', show);
  addEventListener('resize', show);
}
