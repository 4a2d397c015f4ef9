/*
 * Reads a stored challenge together with everything its page shows, in two rounds of queries. The
 * first fetches the row and the user's own player, the second the plays, players and locations
 * that the row asks for. The plays are then narrowed to those that count, and progress, games and
 * lists are derived from them and handed over in one action. For a score challenge the plays
 * themselves are loaded beside that.
 */
import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { ChallengeState } from '#/models/challenge_state';
import { LocationState } from '#/models/location_state';
import { PlayerState } from '#/models/player_state';
import { ChallengeModule } from '#/modules/challenge_module';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  LoadPlaysCurrentChallengeAction,
  UpdateCurrentChallengeAction,
} from '#/store/current_challenge';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** The challenge as it is stored now, and how its progress was earned. */
export const readChallengePage = reading(
  ['Challenge', 'Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (app: App, show, isWanted): Promise<void> => {
    const { store, repository } = app;
    const { challengesService, playersService, locationsService, statisticsService } = repository;
    // The id comes from the store, so the page must have put its challenge there first. With none
    // there, 0 is looked up.
    const id = store.getState().currentChallenge.challenge?.id ?? 0;
    const [row, me] = await Promise.all([
      challengesService.getChallenge(id),
      playersService.getPlayerMe(),
    ]);
    // When the row is not found nothing is shown anew, and the store keeps what it had.
    if (!row) return;
    const stored = ChallengeState.fromRepository(row);
    // These wait for the row, which gives the first day and the ids. Without an own player the
    // results are empty, and progress is counted from no plays.
    const [results, players, locations] = await Promise.all([
      me
        ? statisticsService.getInfoPlaysPlayer(me.id, { start: ChallengeState.getFirstDay(stored) })
        : [],
      playersService.getPlayersByIds(stored.playersLocalIds),
      locationsService.getLocationsByIds(stored.locationsLocalIds),
    ]);
    const counted = PlaysCommons.filterByChallenge(results, stored);
    const showChallenge = async () => {
      const games = await ChallengeModule.getGames(app, stored, counted);
      const played = PlaysCommons.getPlayed(counted);
      const challenge = ChallengeState.savePercentage(stored, played, counted);
      show(
        UpdateCurrentChallengeAction({
          challenge,
          infoGames: PlaysCommons.getInfoGamesByChallenge(games, counted, challenge),
          playerPlaysDates: counted,
          players: players.map(PlayerState.fromRepository).sort(byName),
          locations: locations.map(LocationState.fromRepository).sort(byName),
        }),
      );
    };
    // The map makes a new array, so reversing it in place leaves the order of counted alone for
    // showChallenge.
    const newestFirst = counted.map(({ id }) => id).reverse();
    await Promise.all([
      showChallenge(),
      // The others list games or days.
      stored.challengeType === 'REACH_SCORE' &&
        showPlays(app, newestFirst, isWanted, {
          shown: () => store.getState().currentChallenge.plays,
          show: plays => show(LoadPlaysCurrentChallengeAction(plays)),
        }),
    ]);
  },
);
