/*
 * Checks that a repeated play gets the game night that is active in the database now, not the one
 * that was active when the lists were last loaded. Each case starts with Friday in the opposite
 * state, loads the lists, changes only the row and then repeats a stored play.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateMettingsAndActive } from '#/lists/mettings';
import { repeatPlay } from '#/modules/new_plays';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';

/**
 * The id of the first game night in the backup below.
 */
const FRIDAY = 1;

test.each([
  ['has begun', { active: 1, finished: 0 }, FRIDAY],
  ['is over', { active: 0, finished: 1 }, null],
])(
  'a game night %s while its page covers the home page: a play that is played again knows',
  async (_, now, mettingId) => {
    const app = await testApp();
    await app.repository.backupService.restoreBackup(
      testBackup({
        games: [{ name: 'Harbour' }],
        plays: [{ gameId: 1, playDate: '2024-03-01 20:00:00' }],
        mettings: [
          { name: 'Friday', players: '', games: '', active: 1 - now.active, finished: 0 },
          { name: 'Sunday', players: '', games: '', active: 0, finished: 0 },
        ],
      }),
    );
    // This has to come before the row changes: loaded afterwards, the lists would already be up to
    // date and the test would prove nothing.
    await updateMettingsAndActive(app);
    await app.repository.mettingsService.updateMettings({ id: FRIDAY, ...now });
    const play = await PlaysModule.getPlaysById(app, 1);
    expect(play && (await repeatPlay(app, play))).toMatchObject({ mettingId });
  },
);
