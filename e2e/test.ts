import { type BrowserContext, type Page, test as plainTest } from '@playwright/test';
import { shift, shiftClock } from '../scripts/test_clock.js';

export * from '@playwright/test';

export const test = plainTest.extend<object, object>({
  browser: [
    async ({ browser }, use) => {
      const newContext = browser.newContext.bind(browser);
      browser.newContext = async options => prepare(await newContext(options));
      await use(browser);
    },
    { scope: 'worker' },
  ],
});

/**
 * Every page has the clock of the tests, and its texts are found where they can be seen. Whatever is done next waits
 * until a page that is being opened is there: the application ignores taps until then, and the test runner would
 * keep to a control that it has found on the page before.
 */
export async function prepare<Context extends BrowserContext>(context: Context): Promise<Context> {
  await context.addInitScript(shiftClock, shift);
  context.on('page', page => {
    findOnlyVisibleTexts(page);
    const covered = page.locator('div[aria-busy=true]').first();
    // It fails if the page is closed at once.
    page.addLocatorHandler(covered, async () => {}).catch(() => {});
  });
  return context;
}

/** Prototypes of the test runner that have been changed. */
const changed = new WeakSet<object>();

/**
 * Covered pages stay in the document, and likely ones are drawn ahead, as soon as the computer has time for it.
 * Roles are only found in sight anyway.
 */
function findOnlyVisibleTexts(page: Page) {
  for (const place of [page, page.locator('*')]) {
    const prototype: Page = Object.getPrototypeOf(place);
    if (changed.has(prototype)) continue;
    changed.add(prototype);
    const { getByText } = prototype;
    prototype.getByText = function (...text) {
      return getByText.apply(this, text).visible();
    };
  }
}
