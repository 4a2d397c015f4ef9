/*
 * Checks on which days the owner is offered plays to share, and for how long a closed offer stays
 * away. The day is passed in, so the same log can be looked at from different dates. The owner has
 * to be read into the store first, as there are no offers without one.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateMe } from '#/lists/players';
import { testBackup } from '#/services/backup/test_backup';
import { getPlaysToShare } from './share_prompts';

/** Zoe owns the device. Her plays: four games on one weekend, one at the end of a month and year. */
async function openLog() {
  const app = await testApp();
  // 8 March 2024 is a Friday and 10 March a Sunday. The weekend needs four different games, so
  // losing the Friday evening or the late Sunday play would lose the offer.
  const days = ['2024-03-08 20:00:00', '2024-03-09', '2024-03-10 23:30:00', '2024-03-10'];
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: ['Harbour', 'Attic', 'Canal', 'Dune'].map((name, i) => ({ id: i + 1, name })),
      players: [{ id: 1, name: 'Zoe', me: 1 }],
      plays: [
        ...days.map((playDate, i) => ({ id: i + 1, gameId: i + 1, playDate })),
        { id: 5, gameId: 1, playDate: '2023-12-31 22:00:00', quantity: 2 },
      ],
      playersPlays: [1, 2, 3, 4, 5].map(playId => ({ playId, playerId: 1 })),
    }),
  );
  await updateMe(app);
  return app;
}

// On 2 January the year takes the place of December, so there is one title and not two.
test.each([
  ['a Monday after a weekend of four games', '2024-03-11 09:00:00', ['Games played this weekend']],
  ['the Tuesday after it', '2024-03-12 09:00:00', []],
  ['a Monday after a quiet weekend', '2024-03-18 09:00:00', []],
  ['the first days of a month', '2024-04-03 09:00:00', ['Games played in March 2024']],
  ['the fourth day', '2024-04-04 09:00:00', []],
  ['the first days of a year', '2024-01-02 09:00:00', ['Games played in 2023']],
])('on %s', async (_, today, titles) => {
  const app = await openLog();
  expect((await getPlaysToShare(app, today)).map(({ title }) => title)).toEqual(titles);
});

test('a closed prompt stays away for the rest of its month and comes back with the next', async () => {
  const app = await openLog();
  // 1 April 2024 is a Monday as well, but its weekend has no plays, so the month is the only
  // offer.
  const [month] = await getPlaysToShare(app, '2024-04-01 09:00:00');
  expect(month?.message).toContain('4 plays');
  month?.hide();
  expect(await getPlaysToShare(app, '2024-04-03 09:00:00')).toEqual([]);
  // The stored date is 1 April, which does not match 1 January, so the offer for the year appears.
  expect(await getPlaysToShare(app, '2024-01-02 09:00:00')).toHaveLength(1);
});
