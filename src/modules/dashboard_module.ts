/*
 * Gathers the figures of the dashboard from the database and returns them as one state, without
 * storing or dispatching anything. The counts and the list of players are read together, then
 * choosePlayers picks the pair, and only then can the plays of each be asked for.
 */
import type { CollectionState } from '#/models/collection_state';
import { SearchGameType } from '#/models/enumerations';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';
import { type CollectionCounts, searchGameTypes } from '#/store/search_game_types';

export const DashboardModule = {
  /**
   * How large the collection is, and how two players compare: the wished ones, else the owner of
   * the device and somebody else. Both wishes may name the same player.
   */
  async getCollection(
    { repository }: Services,
    mainPlayerId: number | null,
    secondaryPlayerId: number | null,
    showExpansions: boolean,
  ): Promise<CollectionState> {
    const { playersService, countsService } = repository;
    const [games, countPlays, rows] = await Promise.all([
      countsService.getCollection({ withExpansions: showExpansions }),
      countsService.getPlays(),
      playersService.getPlayers(),
    ]);
    const players = rows.map(PlayerState.fromRepository);
    const [mainPlayer, secondaryPlayer] = choosePlayers(players, mainPlayerId, secondaryPlayerId);
    // Without a player the id 0 is asked for, so the result has the same fields whether or not
    // there is a pair.
    const main = await countsService.getPlaysOfPlayer(mainPlayer?.id ?? 0);
    const secondary = await countsService.getPlaysOfPlayer(secondaryPlayer?.id ?? 0);
    // Each search type names the field that its count goes to. Object.fromEntries loses those
    // names, hence the cast: the compiler will not notice a field that is missing here.
    return {
      ...(Object.fromEntries(
        SearchGameType.map(type => [searchGameTypes[type].count, games[type]]),
      ) as CollectionCounts),
      countPlays,
      mainPlayer,
      countMainPlayerPlays: main.countPlays,
      countMainPlayerWinPlays: main.countWins,
      countMainPlayerLeftOut: main.leftOut,
      secondaryPlayer,
      countSecondaryPlayerPlays: secondary.countPlays,
      countSecondaryPlayerWinPlays: secondary.countWins,
      countSecondaryPlayerLeftOut: secondary.leftOut,
    };
  },
};

function choosePlayers(
  players: readonly PlayerState[],
  mainId: number | null,
  secondaryId: number | null,
): readonly [main: PlayerState | null, secondary: PlayerState | null] {
  // One player alone is not shown either, even if wished for by id.
  if (players.length < 2) return [null, null];
  const find = (matches: (player: PlayerState) => boolean) => players.find(matches) ?? null;
  // The second player is chosen first, because the last resort for the main one has to avoid them.
  // With Adam, Mia and Zoe, no owner and no wishes, the second is Adam, the first who is not the
  // owner, and the main one is Mia, the first who is not Adam.
  const secondary = find(({ id }) => id === secondaryId) ?? find(({ me }) => !me);
  const main =
    find(({ id }) => id === mainId) ??
    find(({ me }) => me) ??
    find(({ id }) => id !== secondary?.id);
  return [main, secondary];
}
