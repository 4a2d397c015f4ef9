/**
 * Marks the page with the class "typing" while the keyboard of a phone may be open. A style could find
 * that out by itself, with `:has(:focus)`, but then every change of the page would take longer.
 */
export function markTyping(): void {
  const { classList } = document.documentElement;
  const mark = () => {
    const isTyping = isInField();
    classList.toggle('typing', isTyping);
    // Not at once when the field is left: what comes back would take the tap that has left it.
    if (isTyping) setTimeout(mark, 300);
  };
  document.addEventListener('focusin', () => {
    if (isInField() && !classList.contains('typing')) mark();
  });
}

const isInField = () => document.activeElement?.matches(':read-write') ?? false;

/** The keyboard leaves little room, in which one sees the field and the words that say what belongs there. */
export function keepFieldInSight(): void {
  const show = () => {
    const field = document.activeElement;
    if (isInField()) (field?.closest('label') ?? field)?.scrollIntoView({ block: 'nearest' });
  };
  document.addEventListener('focusin', show);
  addEventListener('resize', show);
}
