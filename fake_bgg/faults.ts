import { setTimeout as sleep } from 'node:timers/promises';
import type { Context } from 'hono';

/** An answer in place of the usual one. */
export type Fault = Readonly<{
  /** A path, with those query values that must be the same: "/xmlapi2/plays?page=3". */
  match: string;
  /** Without a status the usual answer comes, after the delay. */
  status?: number;
  headers?: Readonly<Record<string, string>>;
  body?: string;
  delayMs?: number;
  times?: number;
}>;

export function createFaults() {
  let waiting: { fault: Fault; left: number }[] = [];

  return {
    add(fault: Fault): void {
      waiting.push({ fault, left: fault.times ?? 1 });
    },
    clear(): void {
      waiting = [];
    },
    async answer(c: Context): Promise<Response | null> {
      const found = waiting.find(each => each.left > 0 && matches(each.fault, c));
      if (!found) return null;
      found.left--;
      const { status, headers, body, delayMs = 0 } = found.fault;
      await sleep(delayMs);
      if (status === undefined) return null;
      return new Response(body || null, { status, ...(headers && { headers }) });
    },
  };
}

function matches(fault: Fault, c: Context): boolean {
  const wanted = new URL(fault.match, 'http://localhost');
  return (
    wanted.pathname === c.req.path &&
    [...wanted.searchParams].every(([name, value]) => c.req.query(name) === value)
  );
}
