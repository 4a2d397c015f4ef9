import type { BoardGame } from '#/models/bgg_board_game/board_game';

/** A tool for particular games, as a play's page offers it. */
export type SimpleMiniApp = Readonly<{
  id: string;
  /** Keys of texts. */
  name: string;
  description: string;
  /** The games that the tool is for, those that the user added last. */
  bggIds: readonly number[];
  usedOnlyFromPlay: boolean;
  userCanAddGames: boolean;
}>;

/** A tool with the games that illustrate it in the list of tools. */
export type MiniApp = SimpleMiniApp & Readonly<{ games: readonly BoardGame[] }>;
