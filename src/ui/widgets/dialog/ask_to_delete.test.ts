/*
 * Checks the question that askToDeleteFromPlays puts before a player, a location or a league is
 * deleted. Each case restores the same small backup into a fresh test app, replaces the
 * navigator's push with a stub that agrees, and compares the title and message handed to the
 * dialog. The restore has to come before the call, because the plays are counted from the stored
 * data.
 */
import { expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { testBackup } from '#/services/backup/test_backup';
import type { LinkToPlays } from '#/services/repositories/repository_counts_service';
import { askToDeleteFromPlays } from '#/ui/widgets/dialog/ask_to_delete';

// The counts add up quantities, not records: play 1 has quantity 2 and play 2 counts once, so
// player 1 gets 3, location 1 gets 1 and league 1 gets 2. Player 2 is in no play, which leaves
// only the closing sentence.
test.each<[LinkToPlays, number, title: string, message: string]>([
  [
    'playerId',
    1,
    'Delete player: It',
    '3 plays are kept, but without this player and their scores. BGG is updated when you next sign in. This can’t be undone.',
  ],
  [
    'locationId',
    1,
    'Delete location: It',
    '1 play is kept, but without a location. This can’t be undone.',
  ],
  ['leagueId', 1, 'Delete: It', '2 plays are kept in your log. This can’t be undone.'],
  ['playerId', 2, 'Delete player: It', 'This can’t be undone.'],
])('the question before %s %i goes says what becomes of its plays', async (link, id, ...texts) => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour', bggId: 1 }],
      players: [{ name: 'Ana' }, { name: 'Bob' }],
      locations: [{ name: 'Home' }],
      leagues: [
        {
          name: 'Winter',
          numberOfPlaysByGame: 1,
          completed: 0,
          createdDate: '2024',
          players: '',
          games: '',
        },
      ],
      plays: [
        { gameId: 1, playDate: '2024-01-02', quantity: 2, bggPlayId: 7, leagueId: 1 },
        { gameId: 1, playDate: '2024-01-03', locationId: 1 },
      ],
      playersPlays: [
        { playId: 1, playerId: 1 },
        { playId: 2, playerId: 1 },
      ],
    }),
  );
  // The stub answers true at once, so no dialog has to be drawn or tapped.
  const push = vi.spyOn(app.navigator, 'push').mockResolvedValue(true);
  expect(await askToDeleteFromPlays(app, link, { id, name: 'It' })).toBe(true);
  const [title, message] = texts;
  // Only title and message are compared; icon, button label and colour may change without breaking
  // this.
  expect(push).toHaveBeenCalledWith(expect.anything(), expect.objectContaining({ title, message }));
});
