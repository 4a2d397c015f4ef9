import type { App } from '#/app/app';
import { getStringDB } from '#/extensions/date_time';
import { updateMe } from '#/lists/players';
import type { StoredGame } from '#/models/game_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayerState } from '#/models/player_state';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import type { Changes } from '#/models/repository/record';
import { joinIds } from '#/models/stored_values';
import type { AppState } from '#/store/app_state';
import { readMetting } from '#/ui/mettings/viewmodels/metting_page_load';
import { mettingOperations } from '#/ui/widgets/competition/viewmodels/metting_operations';

/** What can be said of a game night beside who plays what. */
export type MettingForm = Pick<MettingState, 'name' | 'initialDate' | 'location'>;

/** The page of one game night. */
export const MettingShowContainerViewModel = {
  select: ({ currentMetting, me }: AppState) => ({ ...currentMetting, me }),

  reads: [updateMe, readMetting],

  operations(app: App) {
    const { mettingsService } = app.repository;
    const change = (
      { id }: MettingState,
      changes: Omit<Changes<MettingsRepository>, 'id'>,
    ): Promise<number> => mettingsService.updateMettings({ id, ...changes });

    return {
      ...mettingOperations(app),
      setPlayers: (metting: MettingState, players: readonly PlayerState[]) =>
        change(metting, { players: joinIds(players) }),
      setGames: (metting: MettingState, games: readonly StoredGame[]) =>
        change(metting, { games: joinIds(games) }),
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

export type MettingShowModel = ReturnType<typeof MettingShowContainerViewModel.select> &
  ReturnType<typeof MettingShowContainerViewModel.operations>;
