import { getDateStringDB } from '#/extensions/date_time';
import { PlaysCommons } from '#/extensions/plays_commons';
import { updateHIndexMe } from '#/lists/players';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { ChallengeState } from '#/models/challenge_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import type { Services } from '#/modules/services';
import { LoadChallengesAction } from '#/store/challenges';

/** Every challenge with how far the owner of the device has come. */
export const updateChallenges = reading(
  ['Challenge', 'Plays', 'PlayersPlays', 'Player', 'BoardGame'],
  async (services: Services): Promise<void> => {
    await updateHIndexMe(services);
    await reload(services, () => readChallenges(services), LoadChallengesAction);
  },
);

async function readChallenges({ store, repository }: Services): Promise<ChallengeState[]> {
  const me = await repository.playersService.getPlayerMe();
  if (!me) return [];
  const rows = await repository.challengesService.getChallenges();
  const challenges = rows.map(ChallengeState.fromRepository);
  const [earliest = null] = challenges.map(({ periodStart }) => periodStart ?? '').sort();
  if (earliest === null) return [];
  const [results, games] = await Promise.all([
    repository.statisticsService.getInfoPlaysPlayer(me.id, { start: earliest || null }),
    repository.gamesService.getGames({ onlyVisible: false }),
  ]);
  const { hIndexMePlayer, hIndexProgressMePlayer } = store.getState().players;
  return challenges.map(challenge => {
    const counted = PlaysCommons.filterByChallenge(
      results.filter(result => isInPeriod(result, challenge)),
      challenge,
    );
    return ChallengeState.savePercentage(
      challenge,
      PlaysCommons.getInfoGamesByChallenge(games, counted, challenge),
      counted,
      hIndexMePlayer,
      hIndexProgressMePlayer,
    );
  });
}

/** The first and the last day count whole. */
function isInPeriod(
  { playDate }: InfoPlaysPlayerRepository,
  { periodStart, periodEnd }: ChallengeState,
): boolean {
  const day = getDateStringDB(playDate);
  return (
    (periodStart === null || getDateStringDB(periodStart) <= day) &&
    (periodEnd === null || day <= getDateStringDB(periodEnd))
  );
}
