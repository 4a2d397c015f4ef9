/*
 * Reads what the comparison shows and puts it in the store. The reading takes the chosen ids, the
 * period and the filter from statPlayers, and compare turns them into the shared plays and two
 * rankings. The tables and the state values listed around the reading say what its result depends
 * on, so a new input of compare has to be named there too.
 */
import type { App } from '#/app/app';
import { byName, getPlaysWonBy, getQuantityPlays } from '#/extensions/list';
import { readComplexGames } from '#/lists/complex_games';
import { reading } from '#/lists/reading';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { readManyPlays } from '#/modules/read_plays';
import { addPositionToPlayers } from '#/statistics/player_metting';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  type Comparison,
  LoadStatPlayersAction,
  LoadStatPlayersAddPlayerIdsAction,
} from '#/store/stat_players';

/** How the chosen players have fared against each other in the period. */
export const comparePlayers = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (app: App, show): Promise<void> => {
    const { idPlayers } = app.store.getState().statPlayers;
    const rows = await app.repository.playersService.getPlayersByIds(idPlayers);
    const players = rows.map(PlayerState.fromRepository).sort(byName);
    // With no players left there is nothing to compare, and null takes the place of a comparison.
    const comparison = players.length > 0 ? await compare(app, players) : null;
    const ids = players.map(({ id }) => id);
    show(
      LoadStatPlayersAction(comparison),
      // A player who was deleted has no plays in common with the others, so the comparison would be
      // empty.
      ...(ids.length < idPlayers.length ? [LoadStatPlayersAddPlayerIdsAction(ids)] : []),
    );
  },
  ({ statPlayers: { idPlayers, playRange, onlyThesePlayers } }) => [
    idPlayers,
    playRange,
    onlyThesePlayers,
  ],
);

async function compare(app: App, players: readonly PlayerState[]): Promise<Comparison> {
  const { store, repository } = app;
  const { playRange, onlyThesePlayers } = store.getState().statPlayers;
  const ids = players.map(({ id }) => id);
  const [start, end] = PlayRangeState.getDays(playRange);
  const { statisticsService } = repository;
  const common = await statisticsService.getInfoGenericRepositoryByPlayers(ids, { start, end });
  // Each play found has all the chosen players in it, so one with as many players as ids has
  // nobody else: for two ids, a play of three drops out when onlyThesePlayers is set. The reversal
  // puts the newest play first.
  const newestFirst = common
    .filter(({ playerIds }) => !onlyThesePlayers || playerIds.length === ids.length)
    .map(({ id }) => id)
    .reverse();
  const plays: PlayState[] = [];
  for await (const part of readManyPlays(repository, newestFirst)) plays.push(...part);
  // The position of 0 is a placeholder until addPositionToPlayers gives the places. Wins are
  // counted by logged quantity, so one won entry with quantity 3 adds 3.
  return {
    players,
    plays,
    byWins: addPositionToPlayers(
      players.map(player => ({
        player,
        score: getQuantityPlays(getPlaysWonBy(plays, player)),
        position: 0,
      })),
    ),
    byScore: PlaysCommons.getPlayersScore(players, plays, await readComplexGames(app)),
  };
}
