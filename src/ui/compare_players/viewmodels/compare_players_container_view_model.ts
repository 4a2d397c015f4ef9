import type { App } from '#/app/app';
import { byTitle, groupBy } from '#/extensions/list';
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
  countPlays: number;
  winners: readonly PlayerState[];
}>;

/** The games of the plays by name. */
export const getComparedGames = (plays: readonly PlayState[]): ComparedGame[] =>
  [...groupBy(plays, ({ game }) => game.id).values()]
    .flatMap(ofGame => {
      const [play] = ofGame;
      return play ? { game: play.game, countPlays: ofGame.length, winners: findBest(ofGame) } : [];
    })
    .sort((a, b) => byTitle(a.game, b.game));

function findBest(plays: readonly PlayState[]): PlayerState[] {
  const wins = groupBy(
    plays.flatMap(({ players }) => players.flatMap(({ player, winner }) => (winner ? player : []))),
    ({ id }) => id,
  );
  const most = Math.max(0, ...[...wins.values()].map(({ length }) => length));
  return [...wins.values()].flatMap(won => (won.length === most ? won.slice(0, 1) : []));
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
