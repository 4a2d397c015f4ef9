export type ServerContentSource = Readonly<{
  /**
   * Loads the content of the server's owner. `models/server_content` checks its form. The server may ask the
   * given services for the user's country.
   */
  load(countryServices: readonly string[]): Promise<unknown>;
}>;

/** The server itself waits for others before it answers. */
const TIMEOUT = 30_000;

export const browserServerContent: ServerContentSource = {
  async load(countryServices) {
    const response = await fetch('/api/content', {
      headers: { 'x-ludorin': '1', 'x-country-services': countryServices.join() },
      signal: AbortSignal.timeout(TIMEOUT),
    });
    if (!response.ok) throw new Error(`/api/content: ${response.status}`);
    return response.json();
  },
};

export class MemoryServerContent implements ServerContentSource {
  content: unknown = { country: null, offers: {}, rules: {} };

  async load(_countryServices: readonly string[]): Promise<unknown> {
    return this.content;
  }
}
