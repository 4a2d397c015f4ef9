/** Where questions about one game's rules are answered. */
export type RulesChatAIState = Readonly<{
  id: number | null;
  bggId: number;
  /** BGG ids of expansions whose rules are covered too. */
  expansions: readonly number[];
  chat: readonly RulesChatURLState[];
}>;

export type RulesChatURLState = Readonly<{
  lang: string;
  url: string;
  description: string;
}>;
