/*
 * Supplies the page of one game night with its state, its reads and its operations. readMetting
 * takes the id from the store, fetches the night and its plays, and shows the outcome in the
 * store, from which `select` hands it to the page. The edits defined here go the other way, into
 * the repository only, so the page sees them once the night has been read again.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { getStringDB } from '#/extensions/date_time';
import { updateMe } from '#/lists/players';
import { readMembers } from '#/lists/read_members';
import { reading } from '#/lists/reading';
import type { StoredGame } from '#/models/game_state';
import { MettingState } from '#/models/metting_state';
import type { PlayerState } from '#/models/player_state';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import type { Changes } from '#/models/repository/record';
import { joinIds } from '#/models/stored_values';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import { LoadPlaysCurrentMettingAction, UpdateCurrentMettingAction } from '#/store/current_metting';
import { mettingOperations } from '#/ui/widgets/competition/viewmodels/metting_operations';
import { addUp, playTables } from '#/ui/widgets/competition/viewmodels/read_plays';

/** The game night as it is now, and what its plays add up to. */
const readMetting = reading(['Mettings', 'ComplexGame', ...playTables], async (app: App, show) => {
  const { metting: shown } = app.store.getState().currentMetting;
  if (!shown) return;
  const row = await app.repository.mettingsService.getMettingById(shown.id);
  // A missing row becomes an empty list, and the destructuring then yields undefined. One check
  // below thus covers a row that is gone, and the page of that id is closed.
  const [metting] = await readMembers(app, row ? [row] : [], MettingState.fromRepository);
  if (!metting) return closeGone(app, '/metting', shown.id);
  const plays = await PlaysModule.getPlaysByMetting(app, metting.id);
  // Needs the plays and the members from the steps before, so these reads run one after the other.
  const results = await addUp(app, plays, metting.players);
  show(UpdateCurrentMettingAction(metting), LoadPlaysCurrentMettingAction(results));
});

/** The fields of a game night that the user edits. */
export type MettingForm = Pick<MettingState, 'name' | 'initialDate' | 'location'>;

/** The page of one game night. */
export const MettingShowContainerViewModel = {
  // Spreads the current night's slice, so the page finds `metting`, `plays`, `images` and
  // `players` side by side with `me`.
  select: ({ currentMetting, me }: AppState) => ({ ...currentMetting, me }),

  reads: [updateMe, readMetting],

  operations(app: App) {
    const { mettingsService } = app.repository;
    // Writes the id and the given fields, nothing more, so edits of different fields don't undo
    // each other even when the night passed in is out of date. `id` is barred from the changes
    // because the later spread would override the one set here.
    const change = (
      { id }: MettingState,
      changes: Omit<Changes<MettingsRepository>, 'id'>,
    ): Promise<number> => mettingsService.updateMettings({ id, ...changes });

    // Activating, finishing and reopening come from mettingOperations. It is spread first, so an
    // operation of the same name below would replace it.
    return {
      ...mettingOperations(app),
      // Replaces the stored list as a whole. To add one player, the caller has to pass the present
      // ones too; the same goes for the games.
      setPlayers: (metting: MettingState, players: readonly PlayerState[]) =>
        change(metting, { players: joinIds(players) }),
      setGames: (metting: MettingState, games: readonly StoredGame[]) =>
        change(metting, { games: joinIds(games) }),
      // Writes all three fields each time, so null is a real value here: it clears the date or the
      // place. A date is turned into its stored string, and of the location only the id is kept.
      saveMetting: (metting: MettingState, { name, initialDate, location }: MettingForm) =>
        change(metting, {
          name,
          initialDate: initialDate && getStringDB(initialDate),
          locationId: location?.id ?? null,
        }),

      /** Its plays stay. */
      deleteMetting: ({ id }: MettingState) => mettingsService.deleteMettingById(id),
    };
  },
};

/**
 * What useViewModel gives the page: state and operations in one object, with the type derived from
 * the functions above.
 */
export type MettingShowModel = ReturnType<typeof MettingShowContainerViewModel.select> &
  ReturnType<typeof MettingShowContainerViewModel.operations>;
