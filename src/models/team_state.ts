import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { PlayerState } from '#/models/player_state';

/** A team of one play. */
export type TeamState = Readonly<{
  team: number;
  /** The first one gives the team its colour. */
  players: readonly PlayerState[];
  winner: boolean | null;
  score: number | null;
}>;

export const TeamState = {
  /** The players' first names. */
  getName: (texts: BoardGamesLocalizations, team: TeamState): string =>
    team.players.map(player => PlayerState.getName(texts, player).trim().split(' ')[0]).join(', '),
};
