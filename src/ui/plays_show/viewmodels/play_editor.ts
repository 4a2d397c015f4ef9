import type { App } from '#/app/app';
import { CommonsViewModel } from '#/commons/commons_view_model';
import { inTurn } from '#/extensions/in_turn';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import { readPlays } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repository_service';
import { UpdateCurrentPlayAction } from '#/store/current_play';
import { LoadLastPlaysDashboardAction } from '#/store/dashboard';
import { LoadPlaysAction } from '#/store/plays';

type Change = (tx: RepositoryService, play: PlayState) => Promise<unknown>;

type Options = Readonly<{
  /** False for what BGG does not keep of a play. */
  isForBgg?: boolean;
  /** For a change that was offered a while ago: another play may be open by now. */
  id?: number | undefined;
}>;

/** Changes the play whose page is open. */
export class PlayEditor {
  readonly #app: App;
  #hasChanges = false;

  constructor(app: App) {
    this.#app = app;
  }

  get play(): PlayState | null {
    return this.#app.store.getState().currentPlay.play;
  }

  /** Quick edits wait for each other: each one gets the play as the one before has left it. */
  async edit(change: Change, { isForBgg = true, id = this.play?.id }: Options = {}): Promise<void> {
    if (id === undefined) return;
    await this.#inTurn(async () => {
      await this.#app.repository.transaction(async tx => {
        const [play] = await readPlays(tx, await tx.playsService.getPlaysByIds([id]));
        if (play) await change(tx, play);
      });
      const play = isForBgg
        ? await PlaysModule.update(this.#app, { id })
        : await PlaysModule.getPlaysById(this.#app, id);
      if (!play) return;
      if (this.play?.id === id) this.#app.store.dispatch(UpdateCurrentPlayAction(play));
      showInLists(this.#app, id, play);
      this.#hasChanges = true;
    });
  }

  /** Adds everything up anew. With thousands of plays that takes too long to do after each edit. */
  async leave(): Promise<void> {
    await this.#inTurn(async () => {
      if (!this.#hasChanges) return;
      this.#hasChanges = false;
      await CommonsViewModel.updateMettingsAndDashboardItems(this.#app);
      await CommonsViewModel.updateAllPlays(this.#app);
    });
  }

  #inTurn = (work: () => Promise<void>) => inTurn('edits of plays', work);
}

/** Puts the play, or nothing once it is deleted, into its place in the lists below the page. */
export function showInLists({ store }: App, id: number, play: PlayState | null): void {
  const { plays, dashboard } = store.getState();
  const replace = (list: readonly PlayState[]) =>
    list.flatMap(each => (each.id === id ? (play ?? []) : each));
  store.dispatch(LoadPlaysAction(replace(plays.plays)));
  store.dispatch(LoadLastPlaysDashboardAction(replace(dashboard.plays)));
}
