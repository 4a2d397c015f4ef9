import { expect, type Locator, type Page } from '@playwright/test';

export const tap = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole('button', { name, exact: true }).tap();

/** The text that somebody types into the dialog on top. */
async function enter(page: Page, text: string) {
  await page.getByRole('dialog').last().getByRole('textbox').first().fill(text);
  await tap(page.getByRole('dialog').last(), 'OK');
}

/** Brings new people to the table of a new play. */
export async function addPlayers(page: Page, players: readonly string[]) {
  await page.getByRole('heading', { level: 2 }).filter({ hasText: 'Players' }).tap();
  await tap(page, 'Choose players');
  for (const player of players) {
    await page.getByRole('button', { name: 'New player' }).first().tap();
    await enter(page, player);
  }
  // The last dialog is still fading away.
  await tap(page.getByRole('dialog').first(), 'OK');
}

/** With an empty log: everything that the play needs is added on the way. */
export async function logFirstPlay(
  page: Page,
  game: string,
  players: readonly string[],
  { winner }: { winner?: string } = {},
) {
  await tap(page, 'Plays');
  await tap(page, 'New play');
  await tap(page, 'Choose a game');
  await page.getByRole('button', { name: 'Create a game' }).last().tap();
  await enter(page, game);
  await addPlayers(page, players);
  if (winner) await page.getByRole('checkbox', { name: winner }).tap();
  await tap(page, 'Log a play');
  await expect(page.getByRole('heading', { level: 1, name: game })).toBeVisible();
}
