import { setTimeout as sleep } from 'node:timers/promises';
import type { Context, Next } from 'hono';

/** A fault of a request or of its answer. */
export type Fault = Readonly<{
  /** A path, with those query values that must be the same: "/xmlapi2/plays?page=3". "*" stands for all. */
  match: string;
  /** Without a status the usual answer comes, after the delay. */
  status?: number;
  headers?: Readonly<Record<string, string>>;
  body?: string;
  delayMs?: number;
  /** The request is carried out all the same, and only its answer is another one. */
  isCarriedOut?: boolean;
  /** The connection ends in the middle of the answer. */
  breaksOff?: boolean;
  times?: number;
}>;

/** Answers that look well to a machine, by their status alone, and are not what was asked for. */
export const oddAnswers = {
  page: { status: 200, body: '<!DOCTYPE html><html><body>BGG is being repaired</body></html>' },
  text: { status: 200, body: 'The database is busy. Please try again later.' },
  nothing: { status: 200, body: '' },
  /** In words, as everything that it refuses. */
  refusal: (error: string) => ({ status: 200, body: JSON.stringify({ error }) }),
};

export function createFaults() {
  let waiting: { fault: Fault; left: number }[] = [];

  return {
    add(fault: Fault): void {
      waiting.push({ fault, left: fault.times ?? 1 });
    },
    clear(): void {
      waiting = [];
    },
    async answer(c: Context, carryOut: Next): Promise<void> {
      const found = waiting.find(each => each.left > 0 && matches(each.fault, c));
      if (!found) return carryOut();
      found.left--;
      const { status, headers, body, delayMs = 0, isCarriedOut, breaksOff } = found.fault;
      await sleep(delayMs);
      if (status === undefined || isCarriedOut) await carryOut();
      if (status !== undefined) {
        replace(c, new Response(body || null, { status, ...(headers && { headers }) }));
      }
      if (breaksOff) replace(c, await firstHalf(c.res));
    },
  };
}

/** Set over an older answer, a new one would take on its headers. */
function replace(c: Context, answer: Response): void {
  c.res = undefined;
  c.res = answer;
}

/** It announces more than there is, and then the connection is closed. */
async function firstHalf(answer: Response): Promise<Response> {
  const body = await answer.text();
  const headers = new Headers(answer.headers);
  headers.set('content-length', String(Buffer.byteLength(body)));
  headers.set('connection', 'close');
  const { status } = answer;
  return new Response(body.slice(0, body.length / 2), { status, headers });
}

function matches(fault: Fault, c: Context): boolean {
  if (fault.match === '*') return true;
  const wanted = new URL(fault.match, 'http://localhost');
  return (
    wanted.pathname === c.req.path &&
    [...wanted.searchParams].every(([name, value]) => c.req.query(name) === value)
  );
}
