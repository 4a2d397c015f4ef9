/*
 * Keeps the form of a challenge and applies the user's edits to it. Single-field actions cover the
 * simple values, while the whole form, the period and three of the selections have reducers of
 * their own. Those three also set their entry in `gone` to null, so that a new choice does not
 * live on beside the old entry.
 */
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import { defineSlice } from '#/store/define_slice';

const slice = defineSlice(ChallengesNewState.init);

/**
 * The payload takes the place of the old state without being merged into it, so it has to be a
 * complete form.
 */
export const ReplaceNewChallengeAction = slice.on(
  'ReplaceNewChallengeAction',
  (_, form: ChallengesNewState) => form,
);
export const NameNewChallengeAction = slice.set('NameNewChallengeAction', 'name');
export const AddingNewChallengeAction = slice.set('AddingNewChallengeAction', 'isAddingChallenge');
export const GamesCountNewChallengeAction = slice.set(
  'GamesCountNewChallengeAction',
  'gamesChallengeCount',
);
export const PlaysCountNewChallengeAction = slice.set(
  'PlaysCountNewChallengeAction',
  'playsChallengeCount',
);
export const ReachScoreNewChallengeAction = slice.set('ReachScoreNewChallengeAction', 'reachScore');
/**
 * Both ends change in one action, so that no subscriber sees a new start with the old end.
 */
export const PeriodNewChallengeAction = slice.on(
  'PeriodNewChallengeAction',
  (state, period: Pick<ChallengesNewState, 'periodStart' | 'periodEnd'>) => ({
    ...state,
    ...period,
  }),
);
/**
 * Only `gamesFilter` is reset; the entries for players and locations in `gone` are copied as they
 * were. Choosing an empty list resets it too.
 */
export const SelectedGamesNewChallengeAction = slice.on(
  'SelectedGamesNewChallengeAction',
  (state, gamesSelected: readonly StoredGame[]) => ({
    ...state,
    gamesSelected,
    gone: { ...state.gone, gamesFilter: null },
  }),
);
export const SelectedPlayersNewChallengeAction = slice.on(
  'SelectedPlayersNewChallengeAction',
  (state, playersSelected: readonly PlayerState[]) => ({
    ...state,
    playersSelected,
    gone: { ...state.gone, playersLocalIds: null },
  }),
);
export const SelectedPlayersBGGNewChallengeAction = slice.set(
  'SelectedPlayersBGGNewChallengeAction',
  'playersBGGSelected',
);
export const NumberOfPlayersNewChallengeAction = slice.set(
  'NumberOfPlayersNewChallengeAction',
  'numberOfPlayersSelected',
);
export const SelectedLocationsNewChallengeAction = slice.on(
  'SelectedLocationsNewChallengeAction',
  (state, locationsSelected: readonly LocationState[]) => ({
    ...state,
    locationsSelected,
    gone: { ...state.gone, locationsLocalIds: null },
  }),
);
export const LimitUserPublicNewChallengeAction = slice.set(
  'LimitUserPublicNewChallengeAction',
  'limitUserPublic',
);
export const RecordPlaysDaysNewChallengeAction = slice.set(
  'RecordPlaysDaysNewChallengeAction',
  'recordPlaysDays',
);

export const newChallengeStateReducer = slice.reducer;
