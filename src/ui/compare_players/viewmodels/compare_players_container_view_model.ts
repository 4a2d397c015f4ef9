/*
 * Links the comparison to the store: the reading fills statPlayers, select hands it over whole,
 * and the operations change its settings or open a game or a play. Changing the period or the
 * filter is only a dispatch; the reading depends on both values and makes the comparison anew. The
 * list of games is derived from the plays and is not stored.
 */
import type { App } from '#/app/app';
import { byTitle, getPlaysWonBy, getQuantityPlays, groupBy } from '#/extensions/list';
import type { GameState, StoredGame } from '#/models/game_state';
import type { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import {
  LoadStatPlayersPlayRangeAction,
  StatPlayersOnlyThesePlayersAction,
} from '#/store/stat_players';
import { comparePlayers } from '#/ui/compare_players/viewmodels/compare_players';
import { openGame } from '#/ui/game_show/open_game';
import { openPlay } from '#/ui/plays_show/open_play';

/** A game with how often it was played, and who won it most. */
export type ComparedGame = Readonly<{
  game: StoredGame;
  /**
   * The sum of the logged quantities, not the number of entries: entries of 3 and 1 give 4.
   */
  countPlays: number;
  /**
   * Several on a tie, none if nobody won. Someone outside the comparison can be among them, since
   * all players of a play are looked at.
   */
  winners: readonly PlayerState[];
}>;

/** The games of the plays by name. */
export const getComparedGames = (plays: readonly PlayState[]): ComparedGame[] =>
  [...groupBy(plays, ({ game }) => game.id).values()]
    .flatMap(ofGame => {
      // The plays of a group share their game, so the first one can supply it.
      const [play] = ofGame;
      if (!play) return [];
      return { game: play.game, countPlays: getQuantityPlays(ofGame), winners: findBest(ofGame) };
    })
    .sort((a, b) => byTitle(a.game, b.game));

/**
 * Gathers the winners of the plays, keeps one for each id, counts their wins by quantity and
 * returns those who reach the highest count.
 */
function findBest(plays: readonly PlayState[]): PlayerState[] {
  const winners = plays.flatMap(({ players }) =>
    players.flatMap(({ player, winner }) => (winner ? player : [])),
  );
  const wins = [...new Map(winners.map(player => [player.id, player])).values()].map(player => ({
    player,
    count: getQuantityPlays(getPlaysWonBy(plays, player)),
  }));
  // Without winners this is -Infinity, which does no harm: wins is empty then, and so is the
  // result.
  const most = Math.max(...wins.map(({ count }) => count));
  return wins.flatMap(({ player, count }) => (count === most ? player : []));
}

export const ComparePlayersContainerViewModel = {
  select: ({ statPlayers }: AppState) => statPlayers,

  reads: [comparePlayers],

  operations: (app: App) => ({
    changePeriod: (range: PlayRangeState) =>
      app.store.dispatch(LoadStatPlayersPlayRangeAction(range)),
    changeOnlyThesePlayers: (only: boolean) =>
      app.store.dispatch(StatPlayersOnlyThesePlayersAction(only)),
    openGame: (game: GameState) => openGame(app, game),
    openPlay: (play: PlayState) => openPlay(app, play),
  }),
};
