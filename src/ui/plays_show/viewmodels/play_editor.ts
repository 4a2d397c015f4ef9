import type { App } from '#/app/app';
import { inTurn } from '#/extensions/in_turn';
import { updateMettingsAndDashboardItems } from '#/lists/mettings';
import { updateAllPlays } from '#/lists/plays';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import type { RepositoryService } from '#/services/repository_service';
import { UpdateCurrentPlayAction } from '#/store/current_play';
import { LoadLastPlaysDashboardAction } from '#/store/dashboard';
import { LoadPlaysAction } from '#/store/plays';

export type Edit = Readonly<{
  /** What the play looks like at once: a tap must not wait for the disk. */
  show?: (play: PlayState) => Partial<PlayState>;
  /** Gets the play as it is in the log. */
  store: (tx: RepositoryService, play: PlayState) => Promise<unknown>;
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

  /** Quick edits wait for each other: each one finds the play as the one before has left it. */
  async edit({ show, store, id = this.play?.id }: Edit): Promise<void> {
    if (id === undefined) return;
    if (show && this.play?.id === id) {
      this.#app.store.dispatch(UpdateCurrentPlayAction({ ...this.play, ...show(this.play) }));
    }
    await inTurn(QUEUE, async isLast => {
      this.#hasChanges = true;
      try {
        const play = await PlaysModule.update(this.#app, { id }, store);
        // The page already shows what waits behind it.
        if (isLast()) this.#showStored(id, play);
      } catch (error) {
        this.#showStored(id, await PlaysModule.getPlaysById(this.#app, id));
        throw error;
      }
    });
  }

  #showStored(id: number, play: PlayState | null): void {
    if (play && this.play?.id === id) this.#app.store.dispatch(UpdateCurrentPlayAction(play));
    showInLists(this.#app, id, play);
  }

  /** For when something else may have changed, like the rule of the game that says who is first. */
  async reload(): Promise<void> {
    const id = this.play?.id;
    if (id === undefined) return;
    await inTurn(QUEUE, async isLast => {
      const play = await PlaysModule.getPlaysById(this.#app, id);
      if (isLast()) this.#showStored(id, play);
    });
  }

  /** Adds everything up anew. With thousands of plays that takes too long to do after each edit. */
  async leave(): Promise<void> {
    await inTurn(QUEUE, async () => {
      if (!this.#hasChanges) return;
      this.#hasChanges = false;
      await updateMettingsAndDashboardItems(this.#app);
      await updateAllPlays(this.#app);
    });
  }
}

const QUEUE = 'edits of plays';

/** Puts the play, or nothing once it is deleted, into its place in the lists below the page. */
export function showInLists({ store }: App, id: number, play: PlayState | null): void {
  const { plays, dashboard } = store.getState();
  const replace = (list: readonly PlayState[]) =>
    list.flatMap(each => (each.id === id ? (play ?? []) : each));
  store.dispatch(LoadPlaysAction(replace(plays.plays)));
  store.dispatch(LoadLastPlaysDashboardAction(replace(dashboard.plays)));
}
