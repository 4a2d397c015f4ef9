import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';

/** How much a connection may send before the next one has its turn. */
const TURN = 4096;

type SlowLine = Readonly<{ port: number; close(): void }>;

/**
 * Stands between a browser and a local server like a mobile connection: whatever is loaded shares
 * its width, and every answer has a way to go. (A browser can slow down a page by itself, but not
 * what the page's workers load.)
 */
export async function openSlowLine(
  serverPort: number,
  { bitsPerSecond, latency }: Readonly<{ bitsPerSecond: number; latency: number }>,
): Promise<SlowLine> {
  const waiting = new Map<Socket, Buffer[]>();
  let isSending = false;

  const send = async () => {
    if (isSending) return;
    isSending = true;
    let free = performance.now();
    while (waiting.size > 0) {
      for (const [browser, parts] of waiting) {
        const part = parts.shift();
        if (!part) {
          waiting.delete(browser);
          continue;
        }
        free += (part.length * 8000) / bitsPerSecond;
        // Timers are late by a few milliseconds, which the next parts make up for.
        const early = free - performance.now();
        if (early > 1) await sleep(early);
        setTimeout(() => browser.writable && browser.write(part), latency / 2);
      }
    }
    isSending = false;
  };

  const line = createServer({ noDelay: true }, browser => {
    const server = connect({ port: serverPort, host: '127.0.0.1', noDelay: true });
    // To open a connection takes one way there and back.
    const opened = sleep(latency);
    browser.on('data', async request => {
      await opened;
      setTimeout(() => server.write(request), latency / 2);
    });
    server.on('data', answer => {
      const parts = waiting.get(browser) ?? [];
      for (let i = 0; i < answer.length; i += TURN) parts.push(answer.subarray(i, i + TURN));
      waiting.set(browser, parts);
      void send();
    });
    browser.on('close', () => server.destroy()).on('error', () => {});
    server.on('close', () => setTimeout(() => browser.end(), latency)).on('error', () => {});
  });
  await new Promise<void>(resolve => line.listen(0, '127.0.0.1', resolve));
  return { port: (line.address() as AddressInfo).port, close: () => line.close() };
}
