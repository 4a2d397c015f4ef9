import { Hono } from 'hono';
import { contentFiles, type ServerContent } from '#/models/server_content';
import { clientOf, type Env } from './client_address';
import { readContentFile } from './content_file';
import type { ContentSettings } from './content_settings';
import { countryLookup } from './country';
import { limitCalls } from './limit_calls';
import { ownPagesOnly } from './own_pages';

/** The application asks once a day, but thirty phones of a club may do so at one time, from one address. */
const limits = { callsPerMinute: 60, callsAtOnce: 60 };

/** All content of the owner, and the country of the device that asks, in one answer. */
export function content(settings: ContentSettings, log: (line: string) => void): Hono<Env> {
  const findCountry = countryLookup(settings, log);
  // A service may be listed twice, with different keys.
  const countryServices = [...new Set(settings.countryServices.map(each => new URL(each).origin))];
  const limited = limitCalls(limits, c => c.text('Too many calls', 429));
  return new Hono<Env>().get('/content', ownPagesOnly, limited, async c => {
    const agreed = c.req.header('x-country-services')?.split(',') ?? [];
    const country = findCountry(clientOf(c), agreed);
    return c.json({
      ...(await readContent(settings, log)),
      country: await country,
      countryServices,
    } satisfies ServerContent);
  });
}

/** Reads all files. At the start of the server this tells the owner about mistakes. */
export async function readContent(
  { folder }: ContentSettings,
  log: (line: string) => void,
): Promise<Pick<ServerContent, keyof typeof contentFiles>> {
  const files = Object.entries(contentFiles).map(async ([name, schema]) => [
    name,
    await readContentFile(folder, `${name}.json`, schema, log),
  ]);
  return Object.fromEntries(await Promise.all(files));
}
