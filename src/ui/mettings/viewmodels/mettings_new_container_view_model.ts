import type { App } from '#/app/app';
import { oneAtATime } from '#/extensions/one_at_a_time';
import { readComplexGames } from '#/lists/complex_games';
import { reading } from '#/lists/reading';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createLocation } from '#/modules/new_location';
import type { AppState } from '#/store/app_state';
import {
  AddingNewMettingAction,
  GamesNewMettingAction,
  LoadComplexGamesNewMettingAction,
  LocationNewMettingAction,
  MettingsNewState,
  NameNewMettingAction,
  PlayersNewMettingAction,
} from '#/store/new_metting';
import { addMe } from '#/ui/widgets/competition/viewmodels/new_competition';

const readCategories = reading(['ComplexGame'], async (app: App) => {
  app.store.dispatch(LoadComplexGamesNewMettingAction(await readComplexGames(app)));
});

/** The form of a new game night. */
export const MettingsNewContainerViewModel = {
  select: ({ newMetting }: AppState) => ({
    ...newMetting,
    canSave: newMetting.name.trim() !== '' && newMetting.players.length > 0,
  }),

  reads: [readCategories],

  operations(app: App) {
    const { store } = app;
    const form = () => store.getState().newMetting;
    const onPlayers = (players: readonly PlayerState[]) =>
      void store.dispatch(PlayersNewMettingAction(players));
    return {
      onInit: () => addMe(app, () => form().players, onPlayers),
      onName: (name: string) => void store.dispatch(NameNewMettingAction(name)),
      onGames: (games: readonly StoredGame[]) => void store.dispatch(GamesNewMettingAction(games)),
      onPlayers,
      onLocation: (location: LocationState | null) =>
        void store.dispatch(LocationNewMettingAction(location)),
      async onNewLocation(location: Draft<LocationState>): Promise<void> {
        store.dispatch(LocationNewMettingAction(await createLocation(app, location)));
      },

      save: oneAtATime(async (): Promise<number> => {
        store.dispatch(AddingNewMettingAction(true));
        try {
          const row = MettingsNewState.toRepository(form());
          return await app.repository.mettingsService.addMettings(row);
        } finally {
          store.dispatch(AddingNewMettingAction(false));
        }
      }),
    };
  },
};
