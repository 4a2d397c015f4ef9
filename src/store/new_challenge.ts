import { createAction } from '@reduxjs/toolkit';
import { newChallengeState as formOfType } from '#/extensions/challenge_type';
import { newChallengeState as formOfFriendsTemplate } from '#/extensions/template_friends_challenge';
import {
  newChallengeState as formOfLocalTemplate,
  type TemplateChoices,
} from '#/extensions/template_local_challenge';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type {
  ChallengeRegion,
  ChallengeType,
  TemplateFriendsChallenge,
  TemplateLocalChallenge,
} from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

/** These four replace the whole form. */
export const ClearNewChallengeAction =
  createAction<
    Readonly<{
      challengeRegion: ChallengeRegion;
      challengeType: ChallengeType;
      hIndexMePlayer: number | null;
    }>
  >('ClearNewChallengeAction');
export const ClearNewChallengeByLocalTemplateAction = createAction<
  TemplateChoices & Readonly<{ template: TemplateLocalChallenge }>
>('ClearNewChallengeByLocalTemplateAction');
export const ClearNewChallengeByFriendsTemplateAction = createAction<TemplateFriendsChallenge>(
  'ClearNewChallengeByFriendsTemplateAction',
);
export const ReplaceNewChallengeAction = createAction<ChallengesNewState>(
  'ReplaceNewChallengeAction',
);

export const NameNewChallengeAction = createAction<string>('NameNewChallengeAction');
export const AddingNewChallengeAction = createAction<boolean>('AddingNewChallengeAction');
export const GamesCountNewChallengeAction = createAction<number>('GamesCountNewChallengeAction');
export const PlaysCountNewChallengeAction = createAction<number>('PlaysCountNewChallengeAction');
export const ReachScoreNewChallengeAction = createAction<number>('ReachScoreNewChallengeAction');
export const PeriodNewChallengeAction = createAction<
  Readonly<{ periodStart: string; periodEnd: string }>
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
    .on(ClearNewChallengeAction, (_, { challengeType, challengeRegion, hIndexMePlayer }) =>
      formOfType(challengeType, challengeRegion, hIndexMePlayer),
    )
    .on(ClearNewChallengeByLocalTemplateAction, (_, { template, ...choices }) =>
      formOfLocalTemplate(template, choices),
    )
    .on(ClearNewChallengeByFriendsTemplateAction, (_, template) => formOfFriendsTemplate(template))
    .on(ReplaceNewChallengeAction, (_, form) => form)
    .set(NameNewChallengeAction, 'name')
    .set(AddingNewChallengeAction, 'isAddingChallenge')
    .set(GamesCountNewChallengeAction, 'gamesChallengeCount')
    .set(PlaysCountNewChallengeAction, 'playsChallengeCount')
    .set(ReachScoreNewChallengeAction, 'reachScore')
    .on(PeriodNewChallengeAction, (state, period) => ({ ...state, ...period }))
    .set(SelectedGamesNewChallengeAction, 'gamesSelected')
    .set(SelectedPlayersNewChallengeAction, 'playersSelected')
    .set(SelectedPlayersBGGNewChallengeAction, 'playersBGGSelected')
    .set(NumberOfPlayersNewChallengeAction, 'numberOfPlayersSelected')
    .set(SelectedLocationsNewChallengeAction, 'locationsSelected')
    .set(LimitUserPublicNewChallengeAction, 'limitUserPublic')
    .set(RecordPlaysDaysNewChallengeAction, 'recordPlaysDays'),
);
