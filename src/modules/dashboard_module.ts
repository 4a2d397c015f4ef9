import type { CollectionState } from '#/models/collection_state';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';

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
    const [counts, countPlays, rows] = await Promise.all([
      countsService.getCollection({ withExpansions: showExpansions }),
      countsService.getPlays(),
      playersService.getPlayers(),
    ]);
    const players = rows.map(PlayerState.fromRepository);
    const [mainPlayer, secondaryPlayer] = choosePlayers(players, mainPlayerId, secondaryPlayerId);
    const countOf = async (
      player: PlayerState | null,
      count: (id: number) => Promise<number | null>,
    ) => (player ? ((await count(player.id)) ?? 0) : 0);
    const plays = (id: number) => playersService.getCountPlayerPlays(id);
    const wins = (id: number) => playersService.getCountPlayerWinPlays(id);
    return {
      ...counts,
      countPlays,
      mainPlayer,
      countMainPlayerPlays: await countOf(mainPlayer, plays),
      countMainPlayerWinPlays: await countOf(mainPlayer, wins),
      secondaryPlayer,
      countSecondaryPlayerPlays: await countOf(secondaryPlayer, plays),
      countSecondaryPlayerWinPlays: await countOf(secondaryPlayer, wins),
    };
  },
};

function choosePlayers(
  players: readonly PlayerState[],
  mainId: number | null,
  secondaryId: number | null,
): readonly [main: PlayerState | null, secondary: PlayerState | null] {
  if (players.length < 2) return [null, null];
  const find = (matches: (player: PlayerState) => boolean) => players.find(matches) ?? null;
  const secondary = find(({ id }) => id === secondaryId) ?? find(({ me }) => !me);
  const main =
    find(({ id }) => id === mainId) ??
    find(({ me }) => me) ??
    find(({ id }) => id !== secondary?.id);
  return [main, secondary];
}
