import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { pointInTime } from '#/extensions/date_time';
import { GameState } from '#/models/game_state';
import type { BggChangeKind } from '#/models/repository/bgg_change_repository';
import { BoardgameModule } from '#/modules/boardgame_module';
import { deletePlayer } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { unsent } from '#/sync/change_plays';
import { unknownEntry } from '#/sync/entries';
import { isNamedOnBgg, whenBggFollows } from '#/sync/when_bgg_follows';

const now = 'BGG is updated too.';
const later = 'BGG is updated when you next sign in.';

/** Nora's account has the first game and the first play. Each player has the play of the same number. */
async function testLog({ user, isImported }: { user: string | null; isImported: boolean }) {
  const app = await testApp();
  const { backupService, bggChangesService, bggNotesService } = app.repository;
  await backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'Harbour', bggId: 1, bggCollId: 5 },
        { name: 'Island', bggId: 2 },
        { name: 'Added by name', bggId: 0 },
      ],
      players: [{ name: 'Ana' }, { name: 'Bob' }, { name: 'Cleo' }],
      plays: [
        { gameId: 1, playDate: '2024-01-02', bggPlayId: 7 },
        { gameId: 2, playDate: '2024-01-03' },
        { gameId: 3, playDate: '2024-01-04' },
      ],
      playersPlays: [1, 2, 3].map(id => ({ playId: id, playerId: id })),
    }),
  );
  if (isImported) {
    const noted = { username: 'nora', entryId: 1, doneDate: pointInTime() };
    await bggNotesService.noteImport('nora', 5);
    await bggChangesService.noteAll([
      { ...noted, kind: 'play', data: unsent },
      { ...noted, kind: 'entry', data: unknownEntry },
    ]);
  }
  if (user) {
    app.store.dispatch(UsernameCollectionBGGAction({ username: user, password: 'meeple' }));
    app.store.dispatch(LoggedBGGAction(true));
  }
  return app;
}

const accounts = {
  'Nora is signed in': { user: 'nora', isImported: true },
  'Otto is signed in': { user: 'otto', isImported: true },
  'nobody is signed in': { user: null, isImported: true },
  'nobody has ever been': { user: null, isImported: false },
};

const rows: readonly (readonly [keyof typeof accounts, BggChangeKind, readonly string[]])[] = [
  ['Nora is signed in', 'deletedPlay', [now, '', '']],
  ['Nora is signed in', 'entry', [now, '', '']],
  ['Nora is signed in', 'play', [now, '', '']],
  ['Otto is signed in', 'deletedPlay', [later, '', '']],
  ['Otto is signed in', 'entry', [later, '', '']],
  ['Otto is signed in', 'play', [later, '', '']],
  ['nobody is signed in', 'deletedPlay', [later, '', '']],
  ['nobody is signed in', 'entry', [later, '', '']],
  ['nobody is signed in', 'play', [later, '', '']],
  ['nobody has ever been', 'deletedPlay', [later, '', '']],
  ['nobody has ever been', 'play', [later, '', '']],
];

test.each(rows)(
  'while %s, the question before a change (%s) says what becomes of BGG',
  async (account, kind, answers) => {
    for (const [index, answer] of answers.entries()) {
      const app = await testLog(accounts[account]);
      const id = index + 1;
      expect(await whenBggFollows(app, kind, [id])).toBe(answer);

      if (kind === 'play') await deletePlayer(app, id);
      else if (kind === 'deletedPlay') await PlaysModule.delete(app, { id });
      else {
        const game = await app.repository.gamesService.getGameById(id);
        if (game) await BoardgameModule.delete(app, GameState.fromRepository(game));
      }
      const noted = await app.repository.bggChangesService.getUnsentChanges([
        'play',
        'deletedPlay',
        'entry',
      ]);
      expect(noted.length > 0, 'BGG is to hear of it').toBe(answer !== '');
    }
  },
);

test('BGG keeps the names of people whose plays it has', async () => {
  const app = await testLog(accounts['nobody is signed in']);
  const isNamed = [1, 2, 3].map(id => isNamedOnBgg(app, 'playerId', id));
  expect(await Promise.all(isNamed)).toEqual([true, false, false]);
});
