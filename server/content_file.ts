import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import * as v from 'valibot';

/**
 * Reads a file of the server's owner; the schema has the content for a missing one. A file with a mistake
 * gives null and is not delivered, so that devices keep the content they have.
 */
export async function readContentFile<Schema extends v.GenericSchema>(
  folder: string | null,
  name: string,
  schema: Schema,
  log: (line: string) => void,
): Promise<v.InferOutput<Schema> | null> {
  try {
    const text = folder === null ? null : await readText(join(folder, name));
    const file = text === null ? undefined : parse(text);
    const content = v.parse(v.nonNullable(schema), file);
    const unknown = findUnknown(file, content);
    if (unknown) log(`${name}: ${unknown}: Unknown name, without any effect`);
    return content;
  } catch (error) {
    const place = v.isValiError(error) ? v.getDotPath(error.issues[0]) : null;
    log(`${name}: ${place ? `${place}: ` : ''}${(error as Error).message}`);
    return null;
  }
}

/** The first name in the file that its content lacks: mostly a typing error, which nothing else would show. */
function findUnknown(file: unknown, content: unknown): string | null {
  if (!isObject(file) || !isObject(content)) return null;
  for (const [name, value] of Object.entries(file)) {
    if (!Object.hasOwn(content, name)) return name;
    const within = findUnknown(value, content[name]);
    if (within) return `${name}.${within}`;
  }
  return null;
}

const isObject = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;

/** Null where there is no such file. Some editors begin it with a mark that is no part of the text. */
async function readText(path: string): Promise<string | null> {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(await readFile(path));
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
    throw error;
  }
}

/** People look for a line, not for the thousandth letter. */
function parse(text: string): unknown {
  const message = mistakeIn(text);
  if (message === null) return JSON.parse(text);
  const [, mistake, position] =
    /^(.*?)(?: in JSON at position (\d+).*|, .* is not valid JSON)$/s.exec(message) ?? [];
  if (!mistake) throw new Error(message);
  const line = position ? text.slice(0, Number(position)).split('\n').length : lineOfToken(text);
  throw new Error(`${mistake} in line ${line}`);
}

function mistakeIn(text: string): string | null {
  try {
    JSON.parse(text);
    return null;
  } catch (error) {
    return (error as Error).message;
  }
}

/** For an unexpected token Node names no position: this is the first line with which it is there. */
function lineOfToken(text: string): number {
  const lines = text.split('\n');
  let [before, found] = [0, lines.length];
  while (found - before > 1) {
    const middle = Math.floor((before + found) / 2);
    const beginning = lines.slice(0, middle).join('\n');
    if (mistakeIn(beginning)?.startsWith('Unexpected token')) found = middle;
    else before = middle;
  }
  return found;
}
