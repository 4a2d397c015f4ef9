import type { App } from '#/app/app';
import { inTurn } from '#/extensions/in_turn';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import { readPlays } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repository_service';
import { UpdateCurrentPlayAction } from '#/store/current_play';

type Change = (tx: RepositoryService, play: PlayState) => Promise<unknown>;

/** The play whose page is open. */
export const shownPlay = ({ store }: Pick<App, 'store'>): PlayState | null =>
  store.getState().currentPlay.play;

/**
 * Changes the play whose page is open, and shows it as it is in the log afterwards. Quick edits wait
 * for each other: each one gets the play as the one before has left it.
 */
export async function editPlay(
  app: App,
  change: Change,
  { isForBgg = true }: { isForBgg?: boolean } = {},
): Promise<void> {
  const id = shownPlay(app)?.id;
  if (id === undefined) return;
  await inTurn(`edit of play ${id}`, async () => {
    await app.repository.transaction(async tx => {
      const [play] = await readPlays(tx, await tx.playsService.getPlaysByIds([id]));
      if (play) await change(tx, play);
    });
    const play = isForBgg
      ? await PlaysModule.update(app, { id })
      : await PlaysModule.getPlaysById(app, id);
    // The page may have gone on to another play by now.
    if (play && shownPlay(app)?.id === id) app.store.dispatch(UpdateCurrentPlayAction(play));
  });
}
