import { expect, test } from 'vitest';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { eachStatus } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import { GameRepository } from '#/models/repository/game_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import { UpdateBGGState } from '#/store/update_bgg';

const item = (id: number, collid: number, values: Partial<ItemRef> = {}): ItemRef => ({
  id,
  collid,
  type: 'boardgame',
  yearPublished: 1995,
  name: `Game ${id}`,
  image: '',
  thumbnail: '',
  ...eachStatus(status => status === 'own'),
  wishlistpriority: 3,
  average: 0,
  rankBoardgame: 0,
  comment: '',
  rating: 0,
  lastmodified: '2024-03-07 20:00:00',
  ...values,
});

const game = (bggId: number, bggCollId: number | null, values: Partial<GameRepository> = {}) => ({
  ...GameRepository.empty(),
  name: `Game ${bggId}`,
  bggId,
  bggCollId,
  own: 1,
  wishlistpriority: 3,
  ...values,
});

const playRef = (id: number) => ({ id }) as PlayRef;
const play = (bggPlayId: number | null) =>
  PlaysRepository.fromMap({ playDate: '2024-03-07', gameId: 1, bggPlayId });

const compare = (values: Partial<UpdateBGGState>) => ({ ...UpdateBGGState.init(), ...values });

test('both sides are in step when they name the same games and plays', () => {
  const same = compare({
    // A game owned twice and a play listed twice do not count as a difference.
    items: [item(13, 1), item(13, 2), item(14, 3)],
    games: [game(13, 2), game(14, null)],
    playsRef: [playRef(7), playRef(7)],
    plays: [play(7)],
  });
  expect(UpdateBGGState.hasSameEntries(same)).toBe(true);
  expect(UpdateBGGState.getGamesDuplicatesInBGG(same)).toEqual([item(13, 2)]);
  expect(UpdateBGGState.getPlaysDuplicatesInBGG(same)).toEqual([playRef(7)]);
});

test('each side names what the other one lacks', () => {
  const state = compare({
    items: [item(13, 1), item(14, 2)],
    games: [game(14, 2), game(15, null)],
    playsRef: [playRef(7), playRef(8)],
    plays: [play(8), play(9), play(null)],
  });
  expect(UpdateBGGState.getGamesOnlyInBGG(state)).toEqual([item(13, 1)]);
  expect(UpdateBGGState.getGamesOnlyInLocal(state).map(({ bggId }) => bggId)).toEqual([15]);
  expect(UpdateBGGState.getPlaysOnlyInBGG(state)).toEqual([playRef(7)]);
  expect(UpdateBGGState.getPlaysOnlyInLocal(state)).toEqual([play(9), play(null)]);
  expect(UpdateBGGState.hasSameEntries(state)).toBe(false);
});

test('a game whose statuses differ is named with those that do', () => {
  const items = [item(13, 1), item(13, 2, { own: false, wishlist: true })];
  const conflicts = (local: GameRepository) =>
    UpdateBGGState.getGamesConflicsCollection(compare({ items, games: [local] }));

  expect(conflicts(game(13, 1))).toEqual([]);
  expect(conflicts(game(13, 9))).toEqual([]);
  expect(conflicts(game(13, 2))).toMatchObject([
    { bggId: 13, collId: 2, collection: { own: true, wishlist: true, fortrade: false } },
  ]);
  // The game was never linked, or is linked to another account's entry.
  expect(conflicts(game(13, 9, { own: 0, prevowned: 1 }))).toMatchObject([
    { bggId: 13, collId: 1 },
  ]);
  const wish = { own: 0, wishlist: 1 };
  expect(conflicts(game(13, 2, { ...wish, wishlistpriority: 0 }))).toEqual([]);
  expect(conflicts(game(13, 2, { ...wish, wishlistpriority: 1 }))).toMatchObject([
    { collection: { own: false, wishlist: false, wishlistpriority: 1 } },
  ]);
  expect(conflicts(game(13, 1, { wishlistpriority: 1 }))).toEqual([]);
});

test('an import is enough only while this device has nothing that BGG lacks', () => {
  const behind = compare({ playsRef: [playRef(7), playRef(8)], plays: [play(7)] });
  expect(UpdateBGGState.lacksOnlyHere(behind)).toBe(true);
  const others = [
    compare({ playsRef: [playRef(7)], plays: [play(7)] }),
    { ...behind, plays: [play(7), play(null)] },
    { ...behind, items: [item(13, 1)], games: [game(13, 1, { own: 0 })] },
  ];
  expect(others.map(UpdateBGGState.lacksOnlyHere)).toEqual([false, false, false]);
});
