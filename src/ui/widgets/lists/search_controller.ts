/** How long the user pauses before a text counts as typed. */
const pause = 500;

/** The text of a search box, shared with the screen around it. */
export class SearchBGGController {
  readonly #listeners = new Set<() => void>();
  #text: string;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(text = '') {
    this.#text = text;
  }

  get text(): string {
    return this.#text;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /**
   * Takes what the user types and tells `typed` after the next pause, unless the text is too short
   * to search for. An emptied box is always told.
   */
  type(text: string, minLength: number, typed: (text: string) => void): void {
    this.#set(text);
    if (text === '' || text.length >= minLength) {
      this.#timer = setTimeout(() => typed(text), pause);
    }
  }

  /** Empties the box. Its screen knows: it is not told, also not of what was typed just before. */
  clear(): void {
    this.#set('');
  }

  /** Drops a text that is still being typed, as the list that waits for it may be gone. */
  stop(): void {
    clearTimeout(this.#timer);
  }

  #set(text: string): void {
    this.stop();
    this.#text = text;
    for (const listener of this.#listeners) listener();
  }
}
