import { spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as sleep } from 'node:timers/promises';

type Answer = Readonly<{
  targetId?: string;
  sessionId?: string;
  result?: Readonly<{ value?: unknown }>;
}>;
type Ask = (method: string, params?: object, sessionId?: string) => Promise<Answer>;

export type UnwatchedBrowser = Readonly<{
  /** Opens a page, waits until `value`, an expression, is a number there, and closes the page. */
  visit(
    address: string,
    page: Readonly<{ slowdown: number; script: string; value: string }>,
  ): Promise<number>;
  close(): Promise<void>;
}>;

/**
 * A browser for measurements. In one that the test runner drives, a debugger notes for every error
 * object where it was made, and React makes some at the start. For that, the browser reads the whole
 * application a second time, which no user waits for.
 */
export function openUnwatchedBrowser(program: string, profile: string): UnwatchedBrowser {
  const browser = spawn(
    program,
    [
      '--headless',
      '--no-sandbox',
      '--no-first-run',
      '--lang=en-GB',
      '--remote-debugging-pipe',
      `--user-data-dir=${profile}`,
    ],
    { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] },
  );
  const ask = connect(browser.stdio[3] as Writable, browser.stdio[4] as Readable);

  return {
    async visit(address, { slowdown, script, value }) {
      const { targetId } = await ask('Target.createTarget', { url: 'about:blank' });
      const { sessionId } = await ask('Target.attachToTarget', { targetId, flatten: true });
      const tell = (method: string, params: object) => ask(method, params, sessionId);
      const size = { width: 390, height: 844, deviceScaleFactor: 1, mobile: true };
      await tell('Emulation.setDeviceMetricsOverride', size);
      await tell('Emulation.setCPUThrottlingRate', { rate: slowdown });
      await tell('Page.enable', {});
      await tell('Page.addScriptToEvaluateOnNewDocument', { source: script });
      await tell('Page.navigate', { url: address });
      for (let tries = 0; tries < 120; tries++) {
        // To look more often would slow the page down.
        await sleep(500);
        const { result } = await tell('Runtime.evaluate', { expression: value });
        if (typeof result?.value !== 'number') continue;
        // The page reads and saves more after the first screen. That belongs to this visit, not to the next
        // one.
        await sleep(2000);
        await ask('Target.closeTarget', { targetId });
        return result.value;
      }
      throw new Error(`${address} never had ${value}`);
    },

    async close() {
      const closed = once(browser, 'exit');
      await ask('Browser.close');
      await closed;
    },
  };
}

/** Requests and answers are JSON, each followed by a zero. */
function connect(requests: Writable, answers: Readable): Ask {
  const waiting: ((answer: Answer | Promise<never>) => void)[] = [];
  let rest = '';
  answers.setEncoding('utf8').on('data', (text: string) => {
    const messages = (rest + text).split('\0');
    rest = messages.pop() ?? '';
    for (const { id, result, error } of messages.map(message => JSON.parse(message))) {
      waiting[id]?.(error ? Promise.reject(new Error(error.message)) : result);
    }
  });
  return (method, params = {}, sessionId) =>
    new Promise(resolve => {
      const id = waiting.push(resolve) - 1;
      requests.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    });
}
