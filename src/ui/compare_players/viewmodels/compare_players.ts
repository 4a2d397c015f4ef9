import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { addPositionToPlayers } from '#/extensions/player_metting';
import { PlaysCommons } from '#/extensions/plays_commons';
import { readComplexGames } from '#/lists/complex_games';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { readManyPlays } from '#/modules/read_plays';
import {
  type Comparison,
  LoadStatPlayersAction,
  LoadStatPlayersAddPlayerIdsAction,
} from '#/store/stat_players';

/** How the chosen players have fared against each other in the period. */
export const comparePlayers = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (app: App): Promise<void> => {
    await reload(app, () => readComparison(app), LoadStatPlayersAction);
  },
  ({ statPlayers: { idPlayers, playRange, onlyThesePlayers } }) => [
    idPlayers,
    playRange,
    onlyThesePlayers,
  ],
);

async function readComparison(app: App): Promise<Comparison | null> {
  const { store, repository } = app;
  const { idPlayers, playRange, onlyThesePlayers } = store.getState().statPlayers;
  const rows = await repository.playersService.getPlayersByIds(idPlayers);
  const players = rows.map(PlayerState.fromRepository).sort(byName);
  const ids = players.map(({ id }) => id);
  // Who was deleted or merged would keep the others from having any play in common.
  if (ids.length < idPlayers.length && store.getState().statPlayers.idPlayers === idPlayers) {
    store.dispatch(LoadStatPlayersAddPlayerIdsAction(ids));
  }
  if (ids.length === 0) return null;

  const [start, end] = PlayRangeState.getDays(playRange);
  const { statisticsService } = repository;
  const common = await statisticsService.getInfoGenericRepositoryByPlayers(ids, { start, end });
  const newestFirst = common
    .filter(({ playerIds }) => !onlyThesePlayers || playerIds.length === ids.length)
    .map(({ id }) => id)
    .reverse();
  const plays: PlayState[] = [];
  for await (const part of readManyPlays(repository, newestFirst)) plays.push(...part);
  return {
    players,
    plays,
    byWins: addPositionToPlayers(
      players.map(player => ({ player, score: countWins(plays, player), position: 0 })),
    ),
    byScore: PlaysCommons.getPlayersScore(players, plays, await readComplexGames(app)),
  };
}

const countWins = (plays: readonly PlayState[], { id }: PlayerState): number =>
  plays.filter(({ players }) => players.some(({ player, winner }) => winner && player.id === id))
    .length;
