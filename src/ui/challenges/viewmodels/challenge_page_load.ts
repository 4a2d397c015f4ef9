import type { App } from '#/app/app';
import { PlaysCommons } from '#/extensions/plays_commons';
import { isStillWanted } from '#/extensions/still_wanted';
import { reading } from '#/lists/reading';
import { ChallengeState } from '#/models/challenge_state';
import { LocationState } from '#/models/location_state';
import { PlayerState } from '#/models/player_state';
import { ChallengeModule } from '#/modules/challenge_module';
import {
  LoadPlaysCurrentChallengeAction,
  UpdateCurrentChallengeAction,
} from '#/store/current_challenge';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** The challenge as it is stored now, and how its progress was earned. */
export const readChallengePage = reading(
  ['Challenge', 'Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (app: App): Promise<void> => {
    const { store, repository } = app;
    const { challengesService, playersService, locationsService, statisticsService } = repository;
    const isWanted = isStillWanted(store, 'challenge');
    const id = store.getState().currentChallenge.challenge?.id ?? 0;
    const [row, me] = await Promise.all([
      challengesService.getChallenge(id),
      playersService.getPlayerMe(),
    ]);
    if (!row) return;
    const stored = ChallengeState.fromRepository(row);
    const [results, players, locations] = await Promise.all([
      me
        ? statisticsService.getInfoPlaysPlayer(me.id, { start: ChallengeState.getFirstDay(stored) })
        : [],
      playersService.getPlayersByIds(stored.playersLocalIds),
      locationsService.getLocationsByIds(stored.locationsLocalIds),
    ]);
    const counted = PlaysCommons.filterByChallenge(results, stored);
    const games = await ChallengeModule.getGames(app, stored, counted);
    if (!isWanted()) return;
    const challenge = ChallengeState.savePercentage(
      stored,
      PlaysCommons.getPlayed(counted),
      counted,
    );
    store.dispatch(
      UpdateCurrentChallengeAction({
        challenge,
        infoGames: PlaysCommons.getInfoGamesByChallenge(games, counted, challenge),
        playerPlaysDates: counted,
        players: players.map(PlayerState.fromRepository),
        locations: locations.map(LocationState.fromRepository),
      }),
    );
    // The others list games or days.
    if (challenge.challengeType !== 'REACH_SCORE') return;
    const newestFirst = counted.map(({ id }) => id).reverse();
    await showPlays(app, newestFirst, isWanted, {
      shown: () => store.getState().currentChallenge.plays,
      show: LoadPlaysCurrentChallengeAction,
    });
  },
);
