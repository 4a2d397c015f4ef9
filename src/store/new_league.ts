/*
 * Keeps the form of a league that is about to be created. It extends the common fields of
 * `newCompetition` with a creation date and a number of plays by game, which starts at 1. Actions
 * replace one field at a time or reset them all, and `toRepository` makes the record from the
 * result.
 */
import { now } from '#/extensions/date_time';
import { LeagueState } from '#/models/league_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import { type NewCompetition, newCompetition } from '#/store/competition';
import { defineSlice } from '#/store/define_slice';

/** The form of a new league. */
export type LeagueNewState = NewCompetition &
  Readonly<{ createdDate: string; numberOfPlaysByGame: number }>;

export const LeagueNewState = {
  init: (): LeagueNewState => ({
    ...newCompetition,
    createdDate: now(),
    numberOfPlaysByGame: 1,
  }),

  // `id` and `ended` come after the spread, so they hold whatever the form contains: the record
  // has no id yet and is not ended.
  toRepository: (form: LeagueNewState): LeagueRepository =>
    LeagueState.toRepository({ ...form, id: null, ended: false }),
};

const slice = defineSlice(LeagueNewState.init);

export const ClearNewLeagueAction = slice.on('ClearNewLeagueAction', LeagueNewState.init);
export const NameNewLeagueAction = slice.set('NameNewLeagueAction', 'name');
export const LocationNewLeagueAction = slice.set('LocationNewLeagueAction', 'location');
export const GamesNewLeagueAction = slice.set('GamesNewLeagueAction', 'games');
export const PlayersNewLeagueAction = slice.set('PlayersNewLeagueAction', 'players');
export const NumberOfPlaysNewLeagueAction = slice.set(
  'NumberOfPlaysNewLeagueAction',
  'numberOfPlaysByGame',
);
export const LoadComplexGamesNewLeagueAction = slice.set(
  'LoadComplexGamesNewLeagueAction',
  'complexGames',
);
export const AddingNewLeagueAction = slice.set('AddingNewLeagueAction', 'isAddingPlay');

export const leaguessNewStateReducer = slice.reducer;
