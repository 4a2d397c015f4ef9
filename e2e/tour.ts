import { readFileSync } from 'node:fs';
import { expect, type Locator, type Page } from '@playwright/test';
import type { TextKey } from '../src/localizations/boardgame_localizations';

/** Finds its way through the application in any language: places are named by the keys of texts. */
export class Tour {
  readonly page: Page;
  readonly #texts: Readonly<Record<string, string>>;

  constructor(page: Page, language: string) {
    this.page = page;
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

  /** What comes from the database or from BGG has arrived. */
  async settle(): Promise<void> {
    const look = () => this.page.evaluate(() => document.body.innerHTML);
    for (let before = '', tries = 0; tries < 20; tries++) {
      const now = await look();
      if (now === before) return;
      before = now;
      await this.page.waitForTimeout(400);
    }
  }

  async home(): Promise<void> {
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
