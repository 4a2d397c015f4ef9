/** The games that the user added to tools. */
export type MiniAppGamesState = Readonly<{
  miniApps: readonly MiniAppGameState[];
}>;

type MiniAppGameState = Readonly<{
  miniAppId: string;
  bggIds: readonly number[];
}>;
