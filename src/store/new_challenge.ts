import { createAction } from '@reduxjs/toolkit';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

export const ReplaceNewChallengeAction = createAction<ChallengesNewState>(
  'ReplaceNewChallengeAction',
);
export const NameNewChallengeAction = createAction<string>('NameNewChallengeAction');
export const AddingNewChallengeAction = createAction<boolean>('AddingNewChallengeAction');
export const GamesCountNewChallengeAction = createAction<number>('GamesCountNewChallengeAction');
export const PlaysCountNewChallengeAction = createAction<number>('PlaysCountNewChallengeAction');
export const ReachScoreNewChallengeAction = createAction<number>('ReachScoreNewChallengeAction');
export const PeriodNewChallengeAction = createAction<
  Pick<ChallengesNewState, 'periodStart' | 'periodEnd'>
>('PeriodNewChallengeAction');
export const SelectedGamesNewChallengeAction = createAction<readonly StoredGame[]>(
  'SelectedGamesNewChallengeAction',
);
export const SelectedPlayersNewChallengeAction = createAction<readonly PlayerState[]>(
  'SelectedPlayersNewChallengeAction',
);
export const SelectedPlayersBGGNewChallengeAction = createAction<readonly string[]>(
  'SelectedPlayersBGGNewChallengeAction',
);
export const NumberOfPlayersNewChallengeAction = createAction<readonly number[]>(
  'NumberOfPlayersNewChallengeAction',
);
export const SelectedLocationsNewChallengeAction = createAction<readonly LocationState[]>(
  'SelectedLocationsNewChallengeAction',
);
export const LimitUserPublicNewChallengeAction = createAction<number>(
  'LimitUserPublicNewChallengeAction',
);
export const RecordPlaysDaysNewChallengeAction = createAction<readonly boolean[]>(
  'RecordPlaysDaysNewChallengeAction',
);

export const newChallengeStateReducer = sliceReducer(ChallengesNewState.init, slice =>
  slice
    .on(ReplaceNewChallengeAction, (_, form) => form)
    .set(NameNewChallengeAction, 'name')
    .set(AddingNewChallengeAction, 'isAddingChallenge')
    .set(GamesCountNewChallengeAction, 'gamesChallengeCount')
    .set(PlaysCountNewChallengeAction, 'playsChallengeCount')
    .set(ReachScoreNewChallengeAction, 'reachScore')
    .on(PeriodNewChallengeAction, (state, period) => ({ ...state, ...period }))
    .on(SelectedGamesNewChallengeAction, (state, gamesSelected) => ({
      ...state,
      gamesSelected,
      gone: { ...state.gone, gamesFilter: null },
    }))
    .on(SelectedPlayersNewChallengeAction, (state, playersSelected) => ({
      ...state,
      playersSelected,
      gone: { ...state.gone, playersLocalIds: null },
    }))
    .set(SelectedPlayersBGGNewChallengeAction, 'playersBGGSelected')
    .set(NumberOfPlayersNewChallengeAction, 'numberOfPlayersSelected')
    .on(SelectedLocationsNewChallengeAction, (state, locationsSelected) => ({
      ...state,
      locationsSelected,
      gone: { ...state.gone, locationsLocalIds: null },
    }))
    .set(LimitUserPublicNewChallengeAction, 'limitUserPublic')
    .set(RecordPlaysDaysNewChallengeAction, 'recordPlaysDays'),
);
