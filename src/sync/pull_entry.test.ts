import { expect, test } from 'vitest';
import { eachStatus } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { pullEntry } from '#/sync/pull_entry';

type Said = Partial<EntryTexts>;

const texts = (said: Said): EntryTexts => ({ ...EntryTexts.blank, ...said });
const [wished, preordered, owned] = [{ wishlist: '1' }, { preordered: '1' }, { own: '1' }];

/** A game of the collection and its entry on BGG, which was last changed on the day before `isTouched`. */
function pull(
  local: Said,
  remote: Said,
  noted: Partial<BggChange<'entry'>['data']> | null,
  { isTouched = false, isLinked = true } = {},
) {
  const game = {
    ...GameRepository.empty(),
    ...EntryTexts.toGame(texts(local)),
    id: 1,
    bggId: 13,
    bggCollId: isLinked ? 77 : null,
  };
  const { comment, rating, wishlistpriority, ...flags } = texts(remote);
  const item: ItemRef = {
    ...{ id: 13, collid: 77, type: 'boardgame', name: 'Azul', yearPublished: 2017 },
    ...{ image: '', thumbnail: '', average: 0, rankBoardgame: 0 },
    ...eachStatus(status => flags[status] === '1'),
    ...{ comment, rating: Number(rating), wishlistpriority: Number(wishlistpriority) },
    lastmodified: isTouched ? '2026-12-02' : '2026-12-01',
  };
  const entry = { base: [], unanswered: 0, changed: [], lastmodified: '2026-12-01' };
  const { texts: found, data } = pullEntry(game, item, noted && { ...entry, ...noted });
  const said = Object.entries(found).filter(
    ([name, text]) => text !== EntryTexts.blank[name as keyof EntryTexts],
  );
  return [Object.fromEntries(said), data.changed];
}

/** The wish became an order before the backup was made, and BGG had not heard of it. */
const restored = {
  base: [texts(wished), texts(preordered)],
  unanswered: 1,
  changed: ['status'],
  isRestored: true,
} as const;

test.each<[string, ReturnType<typeof pull>, Said, readonly string[]]>([
  [
    'what was changed on BGG is taken over',
    pull(owned, { prevowned: '1' }, { base: [texts(owned)] }),
    { prevowned: '1' },
    [],
  ],
  [
    'statuses that replace a sent one replace it here, though BGG lacked it before, too',
    pull(preordered, { prevowned: '1' }, { base: [texts(owned), texts(preordered)] }),
    { prevowned: '1' },
    [],
  ],
  [
    'what was changed here stays, and BGG gets it',
    pull(owned, wished, { base: [texts(wished)], changed: ['status'] }),
    owned,
    ['status'],
  ],
  [
    'a restored edit holds if nobody has changed the entry since',
    pull(preordered, wished, {
      ...restored,
    }),
    preordered,
    ['status'],
  ],
  [
    'a restored edit gives way to what BGG got since',
    pull(preordered, owned, restored, { isTouched: true }),
    owned,
    [],
  ],
  [
    'a restored edit gives way though BGG says again what it said before',
    pull(preordered, wished, restored, { isTouched: true }),
    wished,
    [],
  ],
  [
    'restored notes that BGG never got stay, though somebody has written there since',
    pull(
      { comment: 'Lent to Ida' },
      { comment: 'Sleeved' },
      {
        base: [texts({}), texts({ comment: 'Lent to Ida' })],
        unanswered: 1,
        changed: ['comment'],
        isRestored: true,
      },
      { isTouched: true },
    ),
    { comment: 'Sleeved\n\nLent to Ida' },
    ['comment'],
  ],
  [
    'a rating that was taken out on BGG goes here, too',
    pull({ rating: '8' }, {}, { base: [texts({ rating: '8' })] }),
    {},
    [],
  ],
  [
    'notes that were edited on both sides are merged',
    pull(
      { comment: 'Sleeved. Box torn. Lent to Ida' },
      { comment: 'Sleeved. German rules' },
      { base: [texts({ comment: 'Sleeved. Box torn.' })], changed: ['comment'] },
    ),
    { comment: 'Sleeved. German rules\nLent to Ida' },
    ['comment'],
  ],
  [
    'the same, if no answer came and BGG’s side lacks what was sent',
    pull(
      { comment: 'Sleeved. Lent to Ida' },
      { comment: 'Sleeved. German rules' },
      {
        base: [texts({ comment: 'Sleeved.' }), texts({ comment: 'Sleeved. Lent to Ida' })],
        unanswered: 1,
        changed: ['comment'],
      },
    ),
    { comment: 'Sleeved. German rules\nLent to Ida' },
    ['comment'],
  ],
  [
    'a line that never arrived stays, though another phone has written a like one',
    pull(
      { comment: 'Game 2: Ana 12, Bo 9' },
      { comment: 'Game 3: Ana 7, Bo 11' },
      {
        base: [texts({}), texts({ comment: 'Game 2: Ana 12, Bo 9' })],
        unanswered: 1,
        changed: ['comment'],
      },
    ),
    { comment: 'Game 3: Ana 7, Bo 11\n\nGame 2: Ana 12, Bo 9' },
    ['comment'],
  ],
  [
    'notes from before the account stay private below the comment, ratings and statuses do not',
    pull(
      { comment: 'Lent to Ida', rating: '8', ...owned },
      { comment: 'Sleeved', ...wished },
      null,
      { isLinked: false },
    ),
    { comment: 'Sleeved\n\n· · ·\n\nLent to Ida', rating: '8', ...owned, ...wished },
    ['rating', 'status'],
  ],
  [
    'where an older version noted nothing, BGG gets the rating that it lacks, and notes stay private',
    pull({ comment: 'Lent to Ida', rating: '8', ...owned }, owned, null),
    { comment: 'Lent to Ida', rating: '8', ...owned },
    ['rating'],
  ],
  [
    'where an older version noted nothing, what BGG says holds, and notes stay below its comment',
    pull(
      { comment: 'Lent to Ida', rating: '8', ...owned },
      { comment: 'Sleeved', rating: '6', prevowned: '1' },
      null,
    ),
    { comment: 'Sleeved\n\n· · ·\n\nLent to Ida', rating: '6', prevowned: '1' },
    [],
  ],
  [
    'notes that stay below BGG’s comment already are there once',
    pull({ comment: 'Sleeved\n\n· · ·\n\nLent to Ida' }, { comment: 'Sleeved' }, null),
    { comment: 'Sleeved\n\n· · ·\n\nLent to Ida' },
    [],
  ],
])('%s', (_, [said, changed], here, forBgg) => {
  expect(said).toEqual(here);
  expect(changed).toEqual(forBgg);
});
