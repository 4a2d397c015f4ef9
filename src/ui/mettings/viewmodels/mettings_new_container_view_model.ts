/*
 * Backs the form in which a game night is put together and saved. Every entry goes into
 * `newMetting` in the store, from which `select` also derives what is still missing. Saving reads
 * the same state again, turns it into a record and hands it to the service, while `isSaving` is
 * dispatched.
 */
import { bindActionCreators } from 'redux';
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import type { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { createLocation } from '#/modules/locations';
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
import { addMe, readCategories } from '#/ui/widgets/competition/viewmodels/new_competition';

/** The form of a new game night. */
export const MettingsNewContainerViewModel = {
  // A name of blanks alone counts as missing, as it is trimmed first.
  select: ({ newMetting }: AppState) => ({
    ...newMetting,
    missing: {
      name_challenge: newMetting.name.trim() === '',
      players: newMetting.players.length === 0,
    },
  }),

  reads: [readCategories(LoadComplexGamesNewMettingAction)],

  operations(app: App) {
    const { store, repository } = app;
    // Read anew at each call, so `save` sends what is entered by then, not what stood there when
    // the operations were made.
    const form = () => store.getState().newMetting;
    const fields = bindActionCreators(
      {
        onName: NameNewMettingAction,
        onGames: GamesNewMettingAction,
        onPlayers: PlayersNewMettingAction,
        onLocation: LocationNewMettingAction,
      },
      store.dispatch,
    );
    return {
      ...fields,
      onInit: () => addMe(app, () => form().players, fields.onPlayers),
      async onNewLocation(location: Draft<LocationState>): Promise<void> {
        // If creating it fails, the form keeps the location it had.
        fields.onLocation(await createLocation(app, location));
      },
      save: oneAtATime(
        () => repository.mettingsService.addMettings(MettingsNewState.toRepository(form())),
        isSaving => store.dispatch(AddingNewMettingAction(isSaving)),
      ),
    };
  },
};
