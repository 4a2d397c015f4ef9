/** Small texts that survive a restart. */
export type KeyValueStore = Readonly<{
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
  /** Writes before it returns: while a page is being closed, nothing is waited for any more. */
  writeNow(key: string, text: string): void;
  remove(key: string): Promise<void>;
}>;

export const browserKeyValueStore: KeyValueStore = {
  read: async key => localStorage.getItem(key),
  write: async (key, text) => localStorage.setItem(key, text),
  writeNow: (key, text) => localStorage.setItem(key, text),
  remove: async key => localStorage.removeItem(key),
};

export class MemoryKeyValueStore implements KeyValueStore {
  readonly texts = new Map<string, string>();

  async read(key: string): Promise<string | null> {
    return this.texts.get(key) ?? null;
  }

  async write(key: string, text: string): Promise<void> {
    this.writeNow(key, text);
  }

  writeNow(key: string, text: string): void {
    this.texts.set(key, text);
  }

  async remove(key: string): Promise<void> {
    this.texts.delete(key);
  }
}
