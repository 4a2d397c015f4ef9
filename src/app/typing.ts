/**
 * Marks the page with the class "typing" while the keyboard of a phone may be open. A style could find
 * that out by itself, with `:has(:focus)`, but then every change of the page would take longer.
 */
export function markTyping(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const mark = () => {
    clearTimeout(timer);
    const isTyping = document.activeElement?.matches(':read-write') ?? false;
    document.documentElement.classList.toggle('typing', isTyping);
    // Of a field that is covered or taken away, not every browser tells that it has lost the focus.
    if (isTyping) timer = setTimeout(mark, 300);
  };
  document.addEventListener('focusin', mark);
  document.addEventListener('focusout', mark);
}
