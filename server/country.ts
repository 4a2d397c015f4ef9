import { isIP } from 'node:net';
import { ownerOf } from './client_address';
import type { ContentSettings } from './content_settings';
import { isInside } from './outside';

const TIMEOUT = 5000;
const HOUR = 60 * 60 * 1000;

/** A service answers with the code alone, "ES", or with JSON that names it in one of these ways. */
const countryCode = /^\s*([a-z]{2})\s*$|"country(?:_?code2?)?"\s*:\s*"([a-z]{2})"/i;

/**
 * Finds the country of a client, "es", or null. Only services to which the user has agreed hear of the client.
 * Hosts and statuses are all that is logged and reported: no address of a client, and no key.
 */
export function countryLookup(
  { countryServices, alert }: ContentSettings,
  log: (line: string) => void,
): (client: string, agreed: readonly string[]) => Promise<string | null> {
  let lastAlert = Number.NEGATIVE_INFINITY;

  async function report(failures: readonly string[]): Promise<void> {
    const text = `No service tells the country: ${failures.join(', ')}`;
    log(text);
    if (!alert || Date.now() - lastAlert < HOUR) return;
    lastAlert = Date.now();
    const { status } = await ask(alert.replace('{text}', encodeURIComponent(text)));
    if (status !== 200) log(`The alert was not sent: ${status}`);
  }

  async function find(address: string, services: readonly string[]): Promise<string | null> {
    const failures: string[] = [];
    for (const service of services) {
      const { status, text } = await ask(service.replace('{ip}', encodeURIComponent(address)));
      const [, alone, named] = countryCode.exec(text) ?? [];
      const code = alone ?? named;
      if (status === 200 && code) return code.toLowerCase();
      failures.push(`${new URL(service).host} ${status}`);
    }
    void report(failures);
    return null;
  }

  // Services allow only so many calls, or want money for them.
  let found = new Map<string, Promise<string | null>>();
  let hour = 0;

  return async (client, agreed) => {
    const services = countryServices.filter(service => agreed.includes(new URL(service).origin));
    if (services.length === 0) return null;
    const now = Math.floor(Date.now() / HOUR);
    if (now !== hour) {
      hour = now;
      found = new Map();
    }
    const address = publicAddress(client);
    const owner = ownerOf(address);
    const known = found.get(owner);
    if (known) return known;
    const country = find(address, services);
    found.set(owner, country);
    // The next call may have more luck.
    if ((await country) === null) found.delete(owner);
    return country;
  };
}

/** A phone in this server's own network is where the server is, and services look at the caller. */
function publicAddress(client: string): string {
  const address = client.replace(/^::ffff:(?=\d+\.)/, '');
  return isIP(address) === 0 || isInside(address) ? '' : address;
}

/** No answer has the status 0. */
async function ask(address: string): Promise<{ status: number; text: string }> {
  try {
    const response = await fetch(address, { signal: AbortSignal.timeout(TIMEOUT) });
    return { status: response.status, text: await response.text() };
  } catch {
    return { status: 0, text: '' };
  }
}
