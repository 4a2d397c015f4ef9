import { inTurn } from '#/async/in_turn';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import type { HttpClient } from '#/platform/http_client';
import { testBackup } from '#/services/backup/test_backup';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';

export const newcomer = { username: 'newcomer', password: 'meeple' };

/** The application of somebody with one game, and no play here or on BGG. */
export async function newcomersApp(createHttpClient: () => HttpClient): Promise<TestServices> {
  const app = await testServices(createHttpClient);
  app.store.dispatch(UsernameCollectionBGGAction(newcomer));
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ ...GameRepository.empty(), id: 1, name: 'Game', bggId: 3 }],
      players: [{ id: 1, name: 'Nora', me: 1 }],
    }),
  );
  return app;
}

export async function savePlay(app: TestServices, form: Partial<PlaysNewState> = {}) {
  const [game] = await app.repository.gamesService.getGames();
  const play = await PlaysModule.save(app, {
    ...PlaysNewState.init(),
    game: game as never,
    ...form,
  });
  if (!play) throw new Error('No play was saved');
  return play;
}

/** Until all that there was to send was tried. */
export const allSent = () => inTurn('changes', async () => {});
