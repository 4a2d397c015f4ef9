import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { inTurn } from '#/async/in_turn';
import { reading } from '#/lists/reading';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { UpdateCurrentPlayAction } from '#/store/current_play';
import { type AppStore, ownerOf } from '#/store/page_store';
import { startSendingChanges } from '#/sync/start_sending';

export type Edit = Readonly<{
  /** The new state of the play, shown at once: a tap must not wait for the disk. */
  show?: (play: PlayState) => Partial<PlayState>;
  /** Gets the play as it is in the log. */
  store: (tx: RepositoryService, play: PlayState) => Promise<unknown>;
  /**
   * For what changes every few seconds: BGG hears of it with `upload`, or at the next start at the
   * latest.
   */
  isUploadedLater?: boolean;
}>;

const QUEUE = 'edits of plays';

/** How many edits each page shows that are not stored yet. */
const unstored = new WeakMap<AppStore, number>();

function countUnstored({ store }: App, more = 0): number {
  const page = ownerOf(store, UpdateCurrentPlayAction.type);
  const count = (unstored.get(page) ?? 0) + more;
  unstored.set(page, count);
  return count;
}

/** Changes the play that the page is about. */
export class PlayEditor {
  readonly #app: App;

  constructor(app: App) {
    this.#app = app;
  }

  get play(): PlayState | null {
    return this.#app.store.getState().currentPlay.play;
  }

  /** Quick edits wait for each other: each one finds the play as the one before has left it. */
  async edit({ show, store, isUploadedLater = false }: Edit): Promise<void> {
    const { play } = this;
    if (!play) return;
    const { id } = play;
    if (show) this.#app.store.dispatch(UpdateCurrentPlayAction({ ...play, ...show(play) }));
    countUnstored(this.#app, 1);
    await inTurn(QUEUE, async () => {
      try {
        const changed = await PlaysModule.update(this.#app, { id }, store, {
          isUploadedLater,
        }).finally(() => countUnstored(this.#app, -1));
        // Callers must not continue as if the edit had been stored.
        if (!changed) throw new Error('The play has been deleted');
        showStored(this.#app, id, changed);
      } catch (error) {
        showStored(this.#app, id, await PlaysModule.getPlaysById(this.#app, id));
        throw error;
      }
    });
  }

  /** Tells BGG what the edits so far have kept from it. */
  async upload(): Promise<void> {
    await inTurn(QUEUE, async () => startSendingChanges(this.#app));
  }
}

/** A page that is ahead of the log stays so: its last edit brings the play as it is stored. */
function showStored(app: App, id: number, play: PlayState | null): void {
  if (!play) closeGone(app, '/play', id);
  else if (countUnstored(app) === 0) app.store.dispatch(UpdateCurrentPlayAction(play));
}

/** Other pages change the play, too, or delete it: its game's rule says who is first. */
export const readShownPlay = reading(
  ['Plays', 'PlayersPlays', 'Player', 'Location', 'BoardGame'],
  (app: App) =>
    inTurn(QUEUE, async () => {
      const id = app.store.getState().currentPlay.play?.id;
      if (id !== undefined) showStored(app, id, await PlaysModule.getPlaysById(app, id));
    }),
);
