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
  /** The games that count towards the challenge; null while they are being counted. */
  infoGames: readonly InfoGame[] | null;
  /** Those of its plays that the page lists. */
  plays: readonly PlayState[];
  /** The owner's part in all of them. */
  playerPlaysDates: readonly InfoPlaysPlayerRepository[];
  /** What the challenge is limited to. */
  players: readonly PlayerState[];
  locations: readonly LocationState[];
}>;

export const CurrentChallengeState = {
  init: (): CurrentChallengeState => ({
    challenge: null,
    infoGames: null,
    plays: [],
    playerPlaysDates: [],
    players: [],
    locations: [],
  }),

  getCountPlays: ({ challenge, infoGames, playerPlaysDates }: CurrentChallengeState): number =>
    challenge ? ChallengeState.getCountPlays(challenge, infoGames ?? [], playerPlaysDates) : 0,

  getTotalPlays: ({ challenge }: CurrentChallengeState): number =>
    challenge ? ChallengeState.getTotalPlays(challenge) : 0,

  /** The form that edits the challenge. */
  toChallengesNewState({
    challenge,
    infoGames,
    players,
    locations,
  }: CurrentChallengeState): ChallengesNewState | null {
    if (!challenge || !infoGames) return null;
    const gameOf = new Map(
      infoGames.map(({ game }) => [challenge.region === 'LOCAL' ? game.id : game.bggId, game]),
    );
    const form = ChallengesNewState.startChallenge(challenge.region, challenge.challengeType, {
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
    });
    return {
      ...form,
      id: challenge.id,
      name: challenge.name,
      locationsSelected: locations,
      recordPlaysDays: challenge.recordPlaysDays,
      playersBGGSelected: challenge.playersBggUsernames,
      limitUserPublic: challenge.limitUserPublic ?? form.limitUserPublic,
    };
  },
};

export const LoadCurrentChallengeAction = createAction<ChallengeState>(
  'LoadCurrentChallengeAction',
);
/** The challenge as it is now, with all that the page shows of it but the plays. */
export const UpdateCurrentChallengeAction = createAction<Omit<CurrentChallengeState, 'plays'>>(
  'UpdateCurrentChallengeAction',
);
export const LoadPlaysCurrentChallengeAction = createAction<readonly PlayState[]>(
  'LoadPlaysCurrentChallengeAction',
);
export const currentChallengeStateReducer = sliceReducer(CurrentChallengeState.init, slice =>
  slice
    .on(LoadCurrentChallengeAction, (_, challenge) => ({
      ...CurrentChallengeState.init(),
      challenge,
    }))
    .on(UpdateCurrentChallengeAction, (state, loaded) => ({ ...state, ...loaded }))
    .set(LoadPlaysCurrentChallengeAction, 'plays'),
);
