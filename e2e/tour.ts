import { readFileSync } from 'node:fs';
import { expect, type Locator, type Page } from '@playwright/test';
import type { TextKey } from '../src/localizations/boardgame_localizations';

declare global {
  interface Window {
    /** Requests to workers that are still unanswered. */
    questions?: Set<string>;
  }
}

/** Runs in the page. The database stands in a worker, and some views show nothing until it has answered. */
function watchWorkers() {
  if (window.questions) return;
  const questions = new Set<string>();
  window.questions = questions;
  const watched = new WeakSet<EventTarget>();
  for (const { prototype } of [Worker, MessagePort]) {
    const { postMessage } = prototype;
    prototype.postMessage = function (message, ...rest: []) {
      if (message?.id) {
        questions.add(message.id);
        if (!watched.has(this)) this.addEventListener('message', answered);
        watched.add(this);
      }
      postMessage.call(this, message, ...rest);
    };
  }
  function answered(event: Event) {
    questions.delete((event as MessageEvent).data?.id);
  }
}

/** Runs in the page, and gives what it holds, or null while it waits for something. */
async function look(): Promise<string | null> {
  // A page that is being drawn, piece by piece, leaves no time for this.
  await new Promise(resolve => requestIdleCallback(resolve));
  const signs = document.querySelectorAll('[role=progressbar], progress, [aria-busy=true]');
  const isWaiting =
    (window.questions?.size ?? 0) > 0 ||
    Array.from(signs).some(each => each.checkVisibility({ visibilityProperty: true })) ||
    Array.from(document.images).some(each => !each.complete && each.loading !== 'lazy');
  return isWaiting ? null : document.body.innerHTML;
}

/** Finds its way through the application in any language: places are named by the keys of texts. */
export class Tour {
  readonly page: Page;
  readonly #texts: Readonly<Record<string, string>>;
  readonly #watching: Promise<unknown>;

  constructor(page: Page, language: string) {
    this.page = page;
    this.#watching = page.addInitScript(watchWorkers);
    const file = `public/assets/locale/i18n_${language}.json`;
    this.#texts = JSON.parse(readFileSync(file, 'utf8'));
  }

  text(key: TextKey): string {
    return this.#texts[key] ?? key;
  }

  /** Matches what begins with the text, up to the first value that is filled in. */
  #beginning(key: TextKey): RegExp {
    const [text = ''] = this.text(key).split(/%|\b0\b/);
    const escaped = text.trim().replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    return new RegExp(`^${escaped.replace(/\s/g, '\\s')}`);
  }

  /** The dialog on top, or else the page. */
  async #top(): Promise<Page | Locator> {
    const dialog = this.page.getByRole('dialog').filter({ visible: true }).last();
    return (await dialog.count()) > 0 ? dialog : this.page;
  }

  async tap(key: TextKey, role: 'button' | 'tab' | 'menuitem' = 'button'): Promise<void> {
    const place = await this.#top();
    await place
      .getByRole(role, { name: this.#beginning(key) })
      .filter({ visible: true })
      .first()
      .tap();
  }

  /** The first of what the page or dialog lists. */
  async tapFirst(): Promise<void> {
    const place = await this.#top();
    const rows = place.getByRole('main').or(place.getByRole('list')).getByRole('listitem');
    await rows.filter({ visible: true }).first().getByRole('button').first().tap();
  }

  /** Closes the dialog of a long job, whether that still runs or not. */
  async leaveJob(): Promise<void> {
    const place = await this.#top();
    const [runs, ended] = (['continue_using_app', 'ok'] as const).map(key =>
      place.getByRole('button', { name: this.text(key) }),
    );
    if (runs && ended) await runs.or(ended).tap();
  }

  async isShown(key: TextKey): Promise<boolean> {
    return (
      (await this.page
        .getByRole('button', { name: this.#beginning(key) })
        .filter({ visible: true })
        .count()) > 0
    );
  }

  /** From a page that offers it. */
  async signIn(user: string, password = 'meeple'): Promise<void> {
    await this.tap('login_bgg');
    const agreed = this.text('confirm_read_privacy_policy');
    await this.page.getByRole('checkbox', { name: agreed }).check();
    await this.tap('ok');
    // The question that was answered is gone.
    await expect(this.page.getByRole('dialog')).toHaveCount(1);
    await this.page.getByLabel(this.text('username_bgg')).fill(user);
    await this.page.getByLabel(this.text('password'), { exact: true }).fill(password);
    await this.tap('next');
  }

  /** Everything that the page shows has arrived, however long that takes on a busy computer. */
  async settle(): Promise<void> {
    let before: string | null = null;
    const stands = async () => {
      const now = await this.page.evaluate(look);
      const isSame = now !== null && now === before;
      before = now;
      return isSame;
    };
    const options = { message: 'the page stands', intervals: [400], timeout: 60_000 };
    await expect.poll(stands, options).toBe(true);
  }

  async home(): Promise<void> {
    await this.#watching;
    await this.page.goto('/');
    await this.page.getByRole('main').getByRole('button').first().waitFor();
  }

  /** A section of the main screen, from the bar below or from the list of the others. */
  async section(title: TextKey): Promise<void> {
    await this.home();
    const bar = this.page.getByRole('navigation');
    const inBar = bar.getByRole('button', { name: this.#beginning(title) });
    if ((await inBar.count()) > 0) await inBar.tap();
    else {
      await bar.getByRole('button').last().tap();
      await this.tap(title);
    }
    // Until it shows, the rows of the one before can be found, and a tap on them would be lost.
    const heading = this.page.getByRole('heading', { level: 1, name: this.#beginning(title) });
    await heading.waitFor();
  }
}
