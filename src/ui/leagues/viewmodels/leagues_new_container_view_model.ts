/*
 * Holds the form of a new league in the store until it is saved. Each field has an operation that
 * dispatches its action, and save turns the whole form into a record for the repository.
 */
import { bindActionCreators } from 'redux';
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import type { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { createLocation } from '#/modules/locations';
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
import { addMe, readCategories } from '#/ui/widgets/competition/viewmodels/new_competition';

/** The form of a new league. */
export const LeaguesNewContainerViewModel = {
  // A name made of spaces counts as missing, because it is trimmed first. The location is not
  // among the missing fields, so it may stay empty.
  select: ({ newLeague }: AppState) => ({
    ...newLeague,
    missing: {
      name_challenge: newLeague.name.trim() === '',
      games: newLeague.games.length === 0,
      players: newLeague.players.length === 0,
    },
  }),

  reads: [readCategories(LoadComplexGamesNewLeagueAction)],

  operations(app: App) {
    const { store, repository } = app;
    // A function rather than a value, so that addMe and save see the form as it is when they ask,
    // not as it was when the operations were made.
    const form = () => store.getState().newLeague;
    const fields = bindActionCreators(
      {
        onName: NameNewLeagueAction,
        onNumberOfPlays: NumberOfPlaysNewLeagueAction,
        onGames: GamesNewLeagueAction,
        onPlayers: PlayersNewLeagueAction,
        onLocation: LocationNewLeagueAction,
      },
      store.dispatch,
    );
    // While save is at work, its second callback keeps the store informed through
    // AddingNewLeagueAction.
    return {
      ...fields,
      onInit: () => addMe(app, () => form().players, fields.onPlayers),
      async onNewLocation(location: Draft<LocationState>): Promise<void> {
        // The new place is created first and then chosen for the league, so the form holds what
        // createLocation returned instead of the draft.
        fields.onLocation(await createLocation(app, location));
      },
      save: oneAtATime(
        () => repository.leaguesService.addLeague(LeagueNewState.toRepository(form())),
        isSaving => store.dispatch(AddingNewLeagueAction(isSaving)),
      ),
    };
  },
};
