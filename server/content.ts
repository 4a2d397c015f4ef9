import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { Hono } from 'hono';
import * as v from 'valibot';
import { OffersContent, RulesContent, type ServerContent } from '#/models/server_content';
import { clientOf, type Env } from './client_address';
import type { ContentSettings } from './content_settings';
import { countryLookup } from './country';
import { limitCalls } from './limit_calls';
import { ownPagesOnly } from './own_pages';

/** The application asks once a day, but many phones may share one address. */
const limits = { callsPerMinute: 30, callsAtOnce: 8 };

/** Store offers, links to rules chats and the country of whoever asks, in one answer. */
export function content(settings: ContentSettings, log: (line: string) => void): Hono<Env> {
  const findCountry = countryLookup(settings, log);

  /** A file with a mistake is not delivered: the application keeps what it has. */
  async function read<Schema extends v.GenericSchema>(
    name: string,
    schema: Schema,
  ): Promise<v.InferOutput<Schema> | null> {
    try {
      return v.parse(schema, JSON.parse(await readText(settings.folder, name)));
    } catch (error) {
      const place = v.isValiError(error) ? v.getDotPath(error.issues[0]) : null;
      log(`${name}: ${place ? `${place}: ` : ''}${(error as Error).message}`);
      return null;
    }
  }

  const limited = limitCalls(limits, c => c.text('Too many calls', 429));
  return new Hono<Env>().get('/content', ownPagesOnly, limited, async c => {
    const [country, offers, rules] = await Promise.all([
      findCountry(clientOf(c)),
      read('offers.json', OffersContent),
      read('rules.json', RulesContent),
    ]);
    return c.json<ServerContent>({ country, offers, rules });
  });
}

/** Whoever offers nothing needs no file. */
async function readText(folder: string | null, name: string): Promise<string> {
  if (folder === null) return '{}';
  return readFile(join(folder, name), 'utf8').catch(error => {
    if (error.code === 'ENOENT') return '{}';
    throw error;
  });
}
