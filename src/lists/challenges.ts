import { PlaysCommons } from '#/extensions/plays_commons';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { ChallengeState } from '#/models/challenge_state';
import type { Services } from '#/modules/services';
import { LoadChallengesAction, LoadingChallengesAction } from '#/store/challenges';

/** Every challenge with how far the owner of the device has come. */
export const updateChallenges = reading(
  ['Challenge', 'Plays', 'PlayersPlays', 'Player', 'BoardGame'],
  async (services: Services): Promise<void> => {
    await reload(services, () => readChallenges(services), LoadChallengesAction).finally(() =>
      services.store.dispatch(LoadingChallengesAction(false)),
    );
  },
);

async function readChallenges({ repository }: Services): Promise<ChallengeState[]> {
  const me = await repository.playersService.getPlayerMe();
  if (!me) return [];
  const rows = await repository.challengesService.getChallenges();
  const challenges = rows.map(ChallengeState.fromRepository);
  const [start = null] = challenges.map(ChallengeState.getFirstDay).sort();
  if (start === null) return [];
  const results = await repository.statisticsService.getInfoPlaysPlayer(me.id, { start });
  return challenges.map(challenge => {
    const counted = PlaysCommons.filterByChallenge(results, challenge);
    return ChallengeState.savePercentage(challenge, PlaysCommons.getPlayed(counted), counted);
  });
}
