/** Loads the content of the server's owner. `models/server_content` checks its form. */
export type ServerContentSource = Readonly<{ load(): Promise<unknown> }>;

/** The server itself waits for others before it answers. */
const TIMEOUT = 30_000;

export const browserServerContent: ServerContentSource = {
  async load() {
    const response = await fetch('/api/content', {
      headers: { 'x-ludorin': '1' },
      signal: AbortSignal.timeout(TIMEOUT),
    });
    if (!response.ok) throw new Error(`/api/content: ${response.status}`);
    return response.json();
  },
};

export class MemoryServerContent implements ServerContentSource {
  content: unknown = { country: null, offers: {}, rules: {} };

  async load(): Promise<unknown> {
    return this.content;
  }
}
