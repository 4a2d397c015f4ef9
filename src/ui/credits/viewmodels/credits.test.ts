/*
 * Runs the pages of designers and publishers against a fake BGG, from opening a credit to what the
 * store then shows. Each test opens a page with openCredit, takes the app of that page from the
 * navigator, and calls the view model's operations on it. Failed answers are set up in advance
 * with next, just before the call that should meet them.
 */
import { beforeEach, expect, test } from 'vitest';
import type { App } from '#/app/app';
import { appOf, type PageContent } from '#/app/page';
import { readAll } from '#/app/test_app';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { openCredit } from '#/ui/credits/open_credit';
import { bggForTests } from '../../../../fake_bgg/test_bgg';
import { CreditsContainerViewModel } from './credits_container_view_model';
import { PersonShowContainerViewModel } from './person_show_container_view_model';
import { PublisherShowContainerViewModel } from './publisher_show_container_view_model';

/**
 * One fake BGG serves the whole run, while the services are made anew for each test.
 */
const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await testServices(service.newClient);
});

/**
 * Takes the first game that has both a designer and a publisher. Without one it throws, so that no
 * test goes on with missing people.
 */
const someGame = () => {
  const found = [...service.bgg.world.games.values()].find(
    ({ designers, publishers }) => designers.length > 0 && publishers.length > 0,
  );
  const [designer, publisher] = [found?.designers[0], found?.publishers[0]];
  if (!found || !designer || !publisher) throw new Error('Nobody made a game');
  return { ...found, designer, publisher };
};

/**
 * The page's state is read through this app, and the list of credits through the one beneath it.
 */
const pageOnTop = (): App => appOf(app.navigator.stack.at(-1)?.content as PageContent, app);

test('the page of a designer knows the games on BGG and those of the collection', async () => {
  const { designer, id } = someGame();
  const add = (name: string, designers: string) =>
    app.repository.gamesService.addGame({
      ...GameRepository.empty(),
      name,
      designers,
      visible: 1,
    });
  await add('Mine', `Somebody, ${designer.name}`);
  // This name begins with the full name of the designer, so a search for a piece of text would
  // find it as well. Only a comparison of whole names leaves it out.
  await add('Of a namesake', `${designer.name}son`);

  expect(await openCredit(app, designer.id, 'DESIGNER')).toBeNull();
  const page = pageOnTop();
  const shown = () => PersonShowContainerViewModel.select(page.store.getState());
  await readAll(page, PersonShowContainerViewModel);
  expect(shown().myGames?.map(({ name }) => name)).toEqual(['Mine']);

  const { loadGames } = PersonShowContainerViewModel.operations(page);
  expect(await loadGames()).toBeNull();
  const games = shown().games?.items ?? [];
  // An unknown year counts as 0, as in the sorting itself, and so belongs at the end.
  const years = games.map(({ yearPublished }) => yearPublished ?? 0);
  expect(games.map(({ bggId }) => bggId)).toContain(id);
  expect(years).toEqual(years.toSorted((a, b) => b - a));
});

test('a list of games of which a part is missing is not taken for the whole', async () => {
  const made = (publisher: number) =>
    [...service.bgg.world.games.values()].filter(({ publishers }) =>
      publishers.some(({ id }) => id === publisher),
    ).length;
  const { publisher } = someGame();
  // The test needs a list that comes in several parts, so that one failed answer still lets other
  // games through.
  expect(made(publisher.id)).toBeGreaterThan(20);
  await openCredit(app, publisher.id, 'PUBLISHER');
  const page = pageOnTop();
  const { loadGames } = PublisherShowContainerViewModel.operations(page);
  const shown = () => PublisherShowContainerViewModel.select(page.store.getState()).games;

  service.bgg.next({ match: '/xmlapi2/thing', status: 500 });
  // Both calls, made at the same time, have to report the problem, although a single failed answer
  // was set up.
  expect(await Promise.all([loadGames(), loadGames()])).toEqual(Array(2).fill('bgg_no_answer'));
  expect(shown()).toMatchObject({ isWhole: false });
  // The failure is used up by now, so another try completes the list.
  expect(await loadGames()).toBeNull();
  expect(shown()).toMatchObject({ isWhole: true });
  expect(shown()?.items).toHaveLength(made(publisher.id));
});

test('a publisher becomes a favourite and stops being one', async () => {
  const { publisher } = someGame();
  await openCredit(app, publisher.id, 'PUBLISHER');
  const page = pageOnTop();
  const { toggleFavorite } = PublisherShowContainerViewModel.operations(page);
  // The mark shows on the page and in the list of credits, and each has a reading of its own, so
  // both are read before comparing.
  const read = async () => {
    await readAll(page, PublisherShowContainerViewModel);
    await readAll(app, CreditsContainerViewModel);
    const { favorite } = PublisherShowContainerViewModel.select(page.store.getState());
    const { creditObjects } = CreditsContainerViewModel.select(app.store.getState());
    return [favorite, creditObjects?.map(({ name, favorite }) => [name, favorite])];
  };
  // Opening the page stores nothing: the publisher has no row until the first mark.
  expect(await read()).toEqual([false, []]);
  await toggleFavorite(false);
  expect(await read()).toEqual([true, [[publisher.name, true]]]);
  await toggleFavorite(true);
  // Taking the mark away keeps the row, so the publisher stays in the list without it.
  expect(await read()).toEqual([false, [[publisher.name, false]]]);
});

test('without an answer no page opens, and the user hears why', async () => {
  service.bgg.next({ match: '/api/geekitems', status: 503 });
  expect(await openCredit(app, someGame().designer.id, 'DESIGNER')).toBe('bgg_no_answer');
  // The stack still holds just the page it started with.
  expect(app.navigator.stack).toHaveLength(1);
});
