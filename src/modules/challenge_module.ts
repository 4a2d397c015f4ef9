import type { ChallengeState } from '#/models/challenge_state';
import type { GameRepository } from '#/models/repository/game_repository';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import type { Services } from '#/modules/services';

export const ChallengeModule = {
  /** The games that were played for a challenge and those that it asks for, each one once. */
  async getGames(
    { repository }: Services,
    { region, gamesFilter }: ChallengeState,
    results: readonly InfoPlaysPlayerRepository[],
  ): Promise<GameRepository[]> {
    const { gamesService } = repository;
    const played = results.map(({ gameId }) => gameId);
    if (region === 'LOCAL') return gamesService.getGamesByIds([...played, ...gamesFilter]);
    const games = await Promise.all([
      gamesService.getGamesByIds(played),
      gamesService.getGamesByBGGIds(gamesFilter),
    ]);
    return [...new Map(games.flat().map(game => [game.id, game])).values()];
  },
};
