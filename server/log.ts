const HOUR = 3_600_000;

/** What is written within an hour, in bytes. */
const most = { forOne: 100_000, forAll: 2_000_000 };

/** Takes a line that a client has caused, or that the server itself has to say. */
export type Log = (line: string, client?: string) => void;

/**
 * Nobody can fill the disk, or use up the room that the reports of others need. What is too much is left
 * out until the next hour.
 */
export function limitLog(write: (line: string) => void): Log {
  let hour = 0;
  let total = 0;
  let written = new Map<string, number>();
  let isFull = false;

  return (line, client = '') => {
    const now = Math.floor(Date.now() / HOUR);
    if (now !== hour) {
      hour = now;
      total = 0;
      written = new Map();
      isFull = false;
    }
    const text = printable(line);
    const size = Buffer.byteLength(text);
    const own = (written.get(client) ?? 0) + size;
    if (own <= most.forOne && total + size <= most.forAll) {
      written.set(client, own);
      total += size;
      write(text);
    } else if (!isFull) {
      isFull = true;
      write('Too much to write down: some lines are left out until the next hour');
    }
  };
}

/**
 * Escapes control characters: reports hold text from strangers, and a terminal would obey them. The JSON
 * stays the same.
 */
const printable = (line: string) =>
  line.replace(/[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]/gu, character =>
    character
      .split('')
      .map(unit => `\\u${unit.charCodeAt(0).toString(16).padStart(4, '0')}`)
      .join(''),
  );

/** The most that is kept, in bytes, while whoever reads the output is slow. */
const MOST_WAITING = 1_000_000;

/**
 * Writes to standard output. The server goes on when the disk is full or nobody reads its output any
 * more: what cannot be written is dropped.
 */
export function standardOutput(): (line: string) => void {
  for (const output of [process.stdout, process.stderr]) output.on('error', () => {});
  return line => {
    if (process.stdout.writableLength < MOST_WAITING) process.stdout.write(`${line}\n`);
  };
}
