import { test as plainTest } from '@playwright/test';
import { shift, shiftClock } from '../scripts/test_clock.js';

export * from '@playwright/test';

/** Every page has the clock of the tests. */
export const test = plainTest.extend<object, object>({
  browser: [
    async ({ browser }, use) => {
      const newContext = browser.newContext.bind(browser);
      browser.newContext = async options => {
        const context = await newContext(options);
        await context.addInitScript(shiftClock, shift);
        return context;
      };
      await use(browser);
    },
    { scope: 'worker' },
  ],
});
