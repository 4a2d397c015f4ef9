/**
 * Puts text on the system clipboard, or into a field that can be read back.
 */
export type Clipboard = Readonly<{ copy(text: string): Promise<void> }>;

export const browserClipboard: Clipboard = {
  copy: text => navigator.clipboard.writeText(text),
};

export class MemoryClipboard implements Clipboard {
  text = '';

  async copy(text: string): Promise<void> {
    this.text = text;
  }
}
