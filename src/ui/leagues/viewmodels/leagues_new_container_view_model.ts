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
  AddingNewLeagueAction,
  GamesNewLeagueAction,
  LeagueNewState,
  LoadComplexGamesNewLeagueAction,
  LocationNewLeagueAction,
  NameNewLeagueAction,
  NumberOfPlaysNewLeagueAction,
  PlayersNewLeagueAction,
} from '#/store/new_league';
import { addMe } from '#/ui/widgets/competition/viewmodels/new_competition';

const readCategories = reading(['ComplexGame'], async (app: App) => {
  app.store.dispatch(LoadComplexGamesNewLeagueAction(await readComplexGames(app)));
});

/** The form of a new league. */
export const LeaguesNewContainerViewModel = {
  select: ({ newLeague }: AppState) => ({
    ...newLeague,
    canSave:
      newLeague.name.trim() !== '' && newLeague.players.length > 0 && newLeague.games.length > 0,
  }),

  reads: [readCategories],

  operations(app: App) {
    const { store } = app;
    const form = () => store.getState().newLeague;
    const onPlayers = (players: readonly PlayerState[]) =>
      void store.dispatch(PlayersNewLeagueAction(players));
    return {
      onInit: () => addMe(app, () => form().players, onPlayers),
      onName: (name: string) => void store.dispatch(NameNewLeagueAction(name)),
      onNumberOfPlays: (number: number) =>
        void store.dispatch(NumberOfPlaysNewLeagueAction(number)),
      onGames: (games: readonly StoredGame[]) => void store.dispatch(GamesNewLeagueAction(games)),
      onPlayers,
      onLocation: (location: LocationState | null) =>
        void store.dispatch(LocationNewLeagueAction(location)),
      async onNewLocation(location: Draft<LocationState>): Promise<void> {
        store.dispatch(LocationNewLeagueAction(await createLocation(app, location)));
      },

      save: oneAtATime(async (): Promise<number> => {
        store.dispatch(AddingNewLeagueAction(true));
        try {
          return await app.repository.leaguesService.addLeague(LeagueNewState.toRepository(form()));
        } finally {
          store.dispatch(AddingNewLeagueAction(false));
        }
      }),
    };
  },
};
