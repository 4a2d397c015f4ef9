/*
 * Keeps the form of a game night before it is saved: the common fields of `newCompetition` plus a
 * date that may be null. The form is opened with a date and a name, edited field by field and then
 * handed to `toRepository`, which marks the record as neither active nor finished.
 */
import { MettingState } from '#/models/metting_state';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import { type NewCompetition, newCompetition } from '#/store/competition';
import { defineSlice } from '#/store/define_slice';

/** The form of a new game night. */
export type MettingsNewState = NewCompetition & Readonly<{ initialDate: string | null }>;

export const MettingsNewState = {
  init: (): MettingsNewState => ({ ...newCompetition, initialDate: null }),

  toRepository: (form: MettingsNewState): MettingsRepository =>
    MettingState.toRepository({ ...form, id: null, active: false, finished: false }),
};

const slice = defineSlice(MettingsNewState.init);

/**
 * `start` is spread last, so its date and name replace the initial ones, while places, games and
 * players of an earlier form are dropped.
 */
export const ClearNewMettingAction = slice.on(
  'ClearNewMettingAction',
  (_, start: Pick<MettingsNewState, 'initialDate' | 'name'>) => ({
    ...MettingsNewState.init(),
    ...start,
  }),
);
export const NameNewMettingAction = slice.set('NameNewMettingAction', 'name');
export const LocationNewMettingAction = slice.set('LocationNewMettingAction', 'location');
export const GamesNewMettingAction = slice.set('GamesNewMettingAction', 'games');
export const PlayersNewMettingAction = slice.set('PlayersNewMettingAction', 'players');
export const LoadComplexGamesNewMettingAction = slice.set(
  'LoadComplexGamesNewMettingAction',
  'complexGames',
);
export const AddingNewMettingAction = slice.set('AddingNewMettingAction', 'isAddingPlay');

export const mettingsNewStateReducer = slice.reducer;
