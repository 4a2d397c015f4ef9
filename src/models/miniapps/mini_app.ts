/** A tool for the table, as the list of tools describes it. */
export type MiniApp = Readonly<{
  id: string;
  /** Keys of texts. */
  name: string;
  description: string;
  /** The games that the tool is for, those that the user added last. */
  bggIds: readonly number[];
  usedOnlyFromPlay: boolean;
  userCanAddGames: boolean;
}>;
