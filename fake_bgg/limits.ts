import type { Context, Next } from 'hono';

/** How often it lets itself be asked within a time: requests of all together, sign-ins of each user. */
export type Limits = Readonly<{ seconds: number; requests: number; signIns: number }>;

/** The site locks out users who sign in more often. */
const usual: Limits = { seconds: 300, requests: 6000, signIns: 20 };

/** Too many requests are turned away, and those that are turned away count, too. */
export function createLimits() {
  let limits = usual;
  let times = new Map<string, number[]>();

  const isTooMuch = (what: string, most: number): boolean => {
    const begin = Date.now() - limits.seconds * 1000;
    const recent = (times.get(what) ?? []).filter(time => time > begin);
    times.set(what, [...recent, Date.now()]);
    return recent.length >= most;
  };

  return {
    set(changes: Partial<Limits>): void {
      limits = { ...limits, ...changes };
      times = new Map();
    },
    reset(): void {
      limits = usual;
      times = new Map();
    },
    async answer(c: Context, next: Next): Promise<Response | undefined> {
      const { path } = c.req;
      if (path.startsWith('/img/')) return void (await next());
      const username = path === '/login/api/v1' ? await readUsername(c) : null;
      const isRefused =
        isTooMuch('requests', limits.requests) ||
        (username !== null && isTooMuch(`sign-ins of ${username}`, limits.signIns));
      if (isRefused) return c.text('Rate limit exceeded', 429);
      await next();
    },
  };
}

const readUsername = async (c: Context): Promise<string> =>
  String((await c.req.json()).credentials?.username).toLowerCase();
