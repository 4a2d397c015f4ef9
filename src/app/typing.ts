/**
 * Marks the page with the class "typing" while the keyboard of a phone may be open. A style could find
 * that out by itself, with `:has(:focus)`, but then every change of the page would take longer.
 */
export function markTyping(): void {
  const mark = () => {
    const isTyping = document.activeElement?.matches(':read-write') ?? false;
    document.documentElement.classList.toggle('typing', isTyping);
  };
  document.addEventListener('focusin', mark);
  document.addEventListener('focusout', mark);
}
