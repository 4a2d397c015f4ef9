import { createAction } from '@reduxjs/toolkit';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { InfoGame } from '#/models/info_game';
import type { LocationState } from '#/models/location_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import { sliceReducer } from '#/store/slice_reducer';

/** The challenge's page. */
export type CurrentChallengeState = Readonly<{
  challenge: ChallengeState | null;
  /** The games and plays that count towards the challenge. */
  infoGames: readonly InfoGame[];
  plays: readonly PlayState[];
  playerPlaysDates: readonly InfoPlaysPlayerRepository[];
  /** What the challenge is limited to. */
  players: readonly PlayerState[];
  locations: readonly LocationState[];
}>;

export const CurrentChallengeState = {
  init: (): CurrentChallengeState => ({
    challenge: null,
    infoGames: [],
    plays: [],
    playerPlaysDates: [],
    players: [],
    locations: [],
  }),

  getCountPlays: ({ challenge, infoGames, playerPlaysDates }: CurrentChallengeState): number =>
    challenge ? ChallengeState.getCountPlays(challenge, infoGames, playerPlaysDates) : 0,

  getTotalPlays: ({ challenge }: CurrentChallengeState): number =>
    challenge ? ChallengeState.getTotalPlays(challenge) : 0,

  /** The form that edits the challenge. */
  toChallengesNewState({
    challenge,
    infoGames,
    players,
    locations,
  }: CurrentChallengeState): ChallengesNewState | null {
    if (!challenge) return null;
    const gameOf = new Map(
      infoGames.map(({ game }) => [challenge.region === 'LOCAL' ? game.id : game.bggId, game]),
    );
    return {
      ...ChallengesNewState.startChallenge(challenge.region, challenge.challengeType, {
        gamesChallengeCount: challenge.gamesChallengeCount,
        playsChallengeCount: challenge.playsChallengeCount,
        reachHIndex: challenge.reachHIndex,
        reachScore: challenge.reachScore,
        periodStart: challenge.periodStart,
        periodEnd: challenge.periodEnd,
        templateLocalChallenge: challenge.templateLocalChallenge,
        templateFriendsChallenge: challenge.templateFriendsChallenge,
        numberOfPlayersSelected: challenge.playersCount,
        playersSelected: players,
        gamesSelected: challenge.gamesFilter.flatMap(id => gameOf.get(id) ?? []),
      }),
      id: challenge.id,
      name: challenge.name,
      locationsSelected: locations,
      recordPlaysDays: challenge.recordPlaysDays,
    };
  },
};

export const LoadCurrentChallengeAction = createAction<ChallengeState>(
  'LoadCurrentChallengeAction',
);
export const LoadInfoGameCurrentChallengeAction = createAction<
  Pick<CurrentChallengeState, 'infoGames' | 'playerPlaysDates'>
>('LoadInfoGameCurrentChallengeAction');
export const LoadPlaysCurrentChallengeAction = createAction<readonly PlayState[]>(
  'LoadPlaysCurrentChallengeAction',
);
export const LoadPlayersCurrentChallengeAction = createAction<readonly PlayerState[]>(
  'LoadPlayersCurrentChallengeAction',
);
export const LoadLocationsCurrentChallengeAction = createAction<readonly LocationState[]>(
  'LoadLocationsCurrentChallengeAction',
);

export const currentChallengeStateReducer = sliceReducer(CurrentChallengeState.init, slice =>
  slice
    .on(LoadCurrentChallengeAction, (_, challenge) => ({
      ...CurrentChallengeState.init(),
      challenge,
    }))
    .on(LoadInfoGameCurrentChallengeAction, (state, loaded) => ({ ...state, ...loaded }))
    .set(LoadPlaysCurrentChallengeAction, 'plays')
    .set(LoadPlayersCurrentChallengeAction, 'players')
    .set(LoadLocationsCurrentChallengeAction, 'locations'),
);
