export type BoardGamePollResult = Readonly<{
  /** "Best", "Recommended", "Not Recommended", an age, or a level of language dependence. */
  value: string;
  numvotes: number;
}>;

/** One group of answers. */
export type BoardGamePollResults = Readonly<{
  /** "1", "2" ... "4+"; null in polls that do not ask about player counts. */
  numPlayers: string | null;
  results: readonly BoardGamePollResult[];
}>;

/** What the community answered to one question about a game. */
export type BoardGamePoll = Readonly<{
  title: string;
  totalvotes: number;
  name: string;
  results: readonly BoardGamePollResults[];
}>;

export const RecommendationType = ['BEST', 'RECOMMENDED', 'NOT_RECOMMENDED', 'UNKNOWN'] as const;
export type RecommendationType = (typeof RecommendationType)[number];

/** The community's verdict on one player count. */
export type BoardGamePollResultPlayerEntity = Readonly<{
  numPlayers: string;
  recommendation: RecommendationType;
}>;
