/*
 * Checks that a challenge gives back an equal form after it has been stored, read and shown on its
 * page, for both regions.
 */
import { expect, test } from 'vitest';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengeRegion } from '#/models/enumerations';
import type { InfoGame } from '#/models/info_game';
import { testGame, testPlayer } from '#/models/test_records';
import { CurrentChallengeState } from '#/store/current_challenge';

/** Stored and read again, as the challenge's page gets it. */
function saved(form: ChallengesNewState): ChallengeState {
  // The id is added after the conversion, 5 as in the form below, or the two forms could not be
  // equal.
  return ChallengeState.fromRepository({ ...ChallengesNewState.toRepository(form, null), id: 5 });
}

test.each<ChallengeRegion>(['LOCAL', 'FRIENDS'])(
  'a %s challenge is edited as it was made',
  region => {
    // Local ids 1 and 2 go with BGG ids 20 and 10, so a lookup by the wrong kind of id finds no
    // game.
    const games = [testGame(1, { bggId: 20 }), testGame(2, { bggId: 10 })];
    const form: ChallengesNewState = {
      ...ChallengesNewState.startChallenge(region, 'GAMES_X_TIMES', {
        gamesSelected: games,
        gamesChallengeCount: 2,
        playsChallengeCount: 3,
        playersSelected: [testPlayer(4)],
        numberOfPlayersSelected: [2, 3],
        periodStart: '2024-01-01 00:00:00',
        periodEnd: '2024-12-31 00:00:00',
      }),
      id: 5,
      name: 'Two games three times',
      recordPlaysDays: [true, false, true, true, true, true, true],
    };
    // The games come in reverse, so the forms match only if the order is taken from the
    // challenge's own filter.
    const page = {
      ...CurrentChallengeState.init(),
      challenge: saved(form),
      infoGames: games.toReversed().map(game => ({ game, playsCount: 0 }) as InfoGame),
      players: form.playersSelected,
    };
    expect(CurrentChallengeState.toChallengesNewState(page)).toEqual(form);
  },
);
