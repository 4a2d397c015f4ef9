/*
 * Starts the built server as a process of its own, closes the pipe that takes its output, and
 * checks that it still answers.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { expect, test } from './test';

test('the server goes on when nobody reads its output any more', async ({ request }) => {
  // With port 0 the system picks a free one, so the address has to be read from the first output
  // before the pipe is closed.
  const server = spawn('node', ['dist/app/server/main.js'], { env: { ...process.env, PORT: '0' } });
  try {
    const [ready] = await once(server.stdout, 'data');
    const [address = ''] = /http\S+/.exec(String(ready)) ?? [];
    server.stdout.destroy();
    // Each refused call is logged.
    for (let i = 0; i < 3; i++) {
      const answer = await request.post(`${address}/api/bgg/call`, {
        headers: { 'x-ludorin': '1' },
      });
      expect(answer.status()).toBe(403);
    }
    expect((await request.get(address)).ok()).toBe(true);
  } finally {
    server.kill();
  }
});
