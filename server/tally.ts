const MINUTE = 60_000;

/** Counts what each client does, and begins anew with every minute of the clock. */
export function tallyByMinute() {
  let counts = new Map<string, number>();
  let minute = 0;

  const current = () => {
    const now = Math.floor(Date.now() / MINUTE);
    if (now !== minute) {
      minute = now;
      counts = new Map();
    }
    return counts;
  };
  const of = (client: string): number => current().get(client) ?? 0;
  return { of, add: (client: string) => void current().set(client, of(client) + 1) };
}
