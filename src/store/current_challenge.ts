/*
 * Keeps the page of one challenge and derives from it the progress figures and the form for
 * editing. Opening a challenge clears the rest of the page; the counted games and the filters then
 * arrive in one update, and the listed plays in another. The form can be built only after that
 * update, because the chosen games are looked up among the counted ones.
 */
import { ChallengeState } from '#/models/challenge_state';
import { ChallengesNewState, type GoneFilters } from '#/models/challenges_new_state';
import type { StoredGame } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import type { LocationState } from '#/models/location_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import { defineSlice } from '#/store/define_slice';

/** The challenge's page. */
export type CurrentChallengeState = Readonly<{
  challenge: ChallengeState | null;
  /** The games that count towards the challenge; null while they are being counted. */
  infoGames: readonly InfoGame[] | null;
  /** The plays of the challenge that the page lists. */
  plays: readonly PlayState[];
  /** The owner's part in all of them. */
  playerPlaysDates: readonly InfoPlaysPlayerRepository[];
  /** Filters: only matching plays count for the challenge. */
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

  // Gives 0 without a challenge. While the games are still being counted, an empty list stands in
  // for them.
  getCountPlays: ({ challenge, infoGames, playerPlaysDates }: CurrentChallengeState): number =>
    challenge ? ChallengeState.getCountPlays(challenge, infoGames ?? [], playerPlaysDates) : 0,

  getTotalPlays: ({ challenge }: CurrentChallengeState): number =>
    challenge ? ChallengeState.getTotalPlays(challenge) : 0,

  /** The filters whose player, game or location has been deleted. */
  getGone(page: CurrentChallengeState): GoneFilters {
    const { challenge, infoGames, players, locations } = page;
    // Until the games have been read, a game not found could not be told from a deleted one. That
    // case, no challenge and any region but LOCAL get the value a new form starts with.
    if (challenge?.region !== 'LOCAL' || !infoGames) return ChallengesNewState.init().gone;
    const { gamesFilter, playersLocalIds, locationsLocalIds } = challenge;
    // A filter is gone only if it names ids and nothing at all was found for them: 3 and 7 with no
    // match give "3,7", but one match of the two gives null, as does an empty filter.
    const goneOf = (ids: readonly number[], found: readonly unknown[]) =>
      ids.length > 0 && found.length === 0 ? ids.join() : null;
    return {
      gamesFilter: goneOf(gamesFilter, getChosenGames(challenge, infoGames)),
      playersLocalIds: goneOf(playersLocalIds, players),
      locationsLocalIds: goneOf(locationsLocalIds, locations),
    };
  },

  /** The form that edits the challenge. */
  toChallengesNewState(page: CurrentChallengeState): ChallengesNewState | null {
    const { challenge, infoGames, players, locations } = page;
    // Without this check, a form opened too early would come up with no games selected.
    if (!challenge || !infoGames) return null;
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
      gamesSelected: getChosenGames(challenge, infoGames),
    });
    // The spread comes first so that the challenge's own values replace those from startChallenge.
    // Only limitUserPublic falls back to the form's value, when the challenge has none.
    return {
      ...form,
      id: challenge.id,
      name: challenge.name,
      locationsSelected: locations,
      gone: CurrentChallengeState.getGone(page),
      recordPlaysDays: challenge.recordPlaysDays,
      playersBGGSelected: challenge.playersBggUsernames,
      limitUserPublic: challenge.limitUserPublic ?? form.limitUserPublic,
    };
  },
};

function getChosenGames(
  { region, gamesFilter }: ChallengeState,
  infoGames: readonly InfoGame[],
): StoredGame[] {
  // The filter holds local ids for a LOCAL challenge and BGG ids otherwise, so the map is keyed to
  // match.
  const gameOf = new Map(
    infoGames.map(({ game }) => [region === 'LOCAL' ? game.id : game.bggId, game]),
  );
  // Walking the filter keeps its order, and an id without a game is dropped: filter 2, 9, 1 with
  // games 1 and 2 gives game 2, then game 1.
  return gamesFilter.flatMap(id => gameOf.get(id) ?? []);
}

const slice = defineSlice(CurrentChallengeState.init);

export const LoadCurrentChallengeAction = slice.on(
  'LoadCurrentChallengeAction',
  (_, challenge: ChallengeState) => ({
    ...CurrentChallengeState.init(),
    challenge,
  }),
);
/** The challenge as it is now, with all that the page shows of it but the plays. */
export const UpdateCurrentChallengeAction = slice.on(
  'UpdateCurrentChallengeAction',
  (state, loaded: Omit<CurrentChallengeState, 'plays'>) => ({ ...state, ...loaded }),
);
export const LoadPlaysCurrentChallengeAction = slice.set(
  'LoadPlaysCurrentChallengeAction',
  'plays',
);
export const currentChallengeStateReducer = slice.reducer;
