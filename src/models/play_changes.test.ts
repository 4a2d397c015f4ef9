/*
 * Checks how changes made on the device are laid over a play as BGG has it. Three versions meet in
 * each case: what BGG was told before, what the device has now and what BGG shows at present. Only
 * the difference between the first two may alter the third, so that values typed on the site
 * survive. The helpers build these versions, with players that differ in a few fields.
 */
import { expect, test } from 'vitest';
import { PlayChanges } from '#/models/play_changes';
import type { OwnPlayTexts, PlayerTexts, PlayTexts } from '#/models/play_texts';

const facts: PlayTexts['facts'] = {
  playdate: '2024-03-05',
  length: '60',
  location: 'Home',
  quantity: '1',
  incomplete: '0',
  comments: '',
  nowinstats: '0',
};
const person = (name: string, texts: Partial<PlayerTexts> = {}): PlayerTexts => ({
  name,
  username: '',
  color: '',
  position: '',
  score: '',
  win: '0',
  ...texts,
});
/**
 * The key marks the device's own player. It equals the name here, so a result can be traced to its
 * player even when BGG uses another name.
 */
const here = (...players: PlayerTexts[]): OwnPlayTexts => ({
  facts,
  players: players.map(player => ({ ...player, key: player.name })),
});
const ana = person('Ana');
const bo = person('Bo', { score: '12' });

/** What BGG has was typed there, and the device could not keep it. */
const typed = { score: '7+3', position: 'good', rating: '8', new: '1' };
/**
 * "bo" differs from the device's "Bo" in case only. The cases expect both to be one player, and
 * the site's spelling to stay.
 */
const onBgg = { facts, players: [person('Ana', typed), person('bo', { score: '12' })] };

/**
 * One earlier version has been told here. The last test passes two.
 */
const lay = (before: OwnPlayTexts, now: OwnPlayTexts, there: PlayTexts = onBgg) =>
  PlayChanges.layOver(there, now, { told: [before], isHeard: true });

// Each case starts from Ana and Bo as told. In the fifth, Bo's new 20 must reach "Robert", who has
// Bo's old 12 and keeps the rating 3. In the last, Cleo is already there and must not be added
// twice.
test.each<[string, OwnPlayTexts, PlayTexts, PlayerTexts[]]>([
  ['nothing', here(ana, bo), onBgg, onBgg.players as PlayerTexts[]],
  [
    'one result',
    here({ ...ana, win: '1' }, bo),
    onBgg,
    [person('Ana', { ...typed, win: '1' }), person('bo', { score: '12' })],
  ],
  ['who took part', here(ana, person('Cleo')), onBgg, [person('Ana', typed), person('Cleo')]],
  [
    'one result, after the site got another player',
    here({ ...ana, score: '9' }, bo),
    { facts, players: [...onBgg.players, person('Max')] },
    [person('Ana', { ...typed, score: '9' }), person('bo', { score: '12' }), person('Max')],
  ],
  [
    'the result of somebody who has another name there',
    here(ana, { ...bo, score: '20' }),
    { facts, players: [person('Ana', typed), person('Robert', { score: '12', rating: '3' })] },
    [person('Ana', typed), person('Robert', { score: '20', rating: '3' })],
  ],
  [
    'who took part, though a list that lags behind knows it already',
    here(ana, bo, person('Cleo', { score: '3' })),
    { facts, players: [...onBgg.players, person('Cleo', { score: '3' })] },
    [...onBgg.players, person('Cleo', { score: '3' })],
  ],
])('changing %s leaves the rest as BGG has it', (_, now, there, expected) => {
  const { players } = lay(here(ana, bo), now, there);
  // Keys are blanked on both sides, since the expected players have none and only the texts matter
  // here.
  expect(players.map(({ ...player }) => ({ ...player, key: undefined }))).toEqual(
    expected.map(player => ({ ...player, key: undefined })),
  );
});

test('who was renamed keeps the own result, though BGG has another order', () => {
  const now = here(person('Tom', { score: '54' }), person('Mimi', { score: '47' }));
  const there = {
    facts: { ...facts, comments: 'Close!' },
    players: [person('Mireille', { score: '47' }), person('Tomasz', { score: '54' })],
  };
  // Told and present versions are the same, so the device has nothing to change. None of the names
  // match, but the scores 47 and 54 do: the keys must follow them, in BGG's order.
  const { players } = PlayChanges.layOver(there, now, { told: [now], isHeard: true });
  expect(players).toMatchObject([
    { key: 'Mimi', score: '47' },
    { key: 'Tom', score: '54' },
  ]);
});

test('who took the place of somebody else on another phone does not get their points', () => {
  const now = here({ ...ana, score: '6' }, bo);
  const there = { facts, players: [person('Ana'), { name: 'Cleo', username: '', win: '0' }] };
  const { players } = PlayChanges.layOver(there, now, { told: [here(ana, bo)], isHeard: true });
  // Cleo stays exactly as BGG has her, without a key and without Bo's 12, while Ana's change to 6
  // still arrives.
  expect(players).toEqual([expect.objectContaining({ name: 'Ana', score: '6' }), there.players[1]]);
});

// The device changed the comments, the site the location and the length. No fact was changed on
// both sides, so all three changes stand.
test('facts that were changed on both sides are both there', () => {
  const now = { ...here(ana, bo), facts: { ...facts, comments: 'Close!' } };
  const there = { ...onBgg, facts: { ...facts, location: 'Club', length: '75' } };
  expect(lay(here(ana, bo), now, there).facts).toEqual({
    ...facts,
    comments: 'Close!',
    location: 'Club',
    length: '75',
  });
});

// Bo was removed and Ana made red, then both were undone. BGG may show either told version, and
// both must lead to the same end: Bo is back with 12 and Ana's colour is empty, while her typed
// "7+3" and "good" remain.
test('a list that lags behind undoes nothing, whichever version it shows', () => {
  const withoutBo = here({ ...ana, color: 'Red' });
  const told = { told: [here(ana, bo), withoutBo], isHeard: true };
  const taken = { facts, players: [person('Ana', { ...typed, color: 'Red' })] };
  for (const there of [taken, onBgg]) {
    const { players } = PlayChanges.layOver(there, here(ana, bo), told);
    expect(players).toMatchObject([{ ...typed, color: '' }, { score: '12' }]);
  }
});
