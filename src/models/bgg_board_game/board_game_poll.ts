import * as v from 'valibot';
import { list, record } from '#/models/bgg_board_game/json_schema';

const result = record({
  /** "Best", "Recommended", "Not Recommended", an age, or a level of language dependence. */
  value: v.string(),
  numvotes: v.number(),
});

const results = record({
  /** "1", "2" ... "4+"; null in polls that do not ask about player counts. */
  numPlayers: v.nullable(v.string()),
  results: list(result),
});
/** One group of answers. */
export type BoardGamePollResults = v.InferOutput<typeof results>;

export const poll = record({
  title: v.string(),
  totalvotes: v.number(),
  name: v.string(),
  results: list(results),
});
/** The community's answers to one question about a game. */
export type BoardGamePoll = v.InferOutput<typeof poll>;

const RecommendationType = ['BEST', 'RECOMMENDED', 'NOT_RECOMMENDED', 'UNKNOWN'] as const;
type RecommendationType = (typeof RecommendationType)[number];

/** The community's verdict on one player count. */
export type BoardGamePollResultPlayerEntity = Readonly<{
  numPlayers: string;
  recommendation: RecommendationType;
}>;

export const BoardGamePollResultPlayerEntity = {
  create(group: BoardGamePollResults): BoardGamePollResultPlayerEntity {
    const votes = (value: string) =>
      group.results.find(each => each.value === value)?.numvotes ?? 0;
    const best = votes('Best');
    const good = best + votes('Recommended');
    const bad = votes('Not Recommended');
    const majority = Math.floor((good + bad) / 2) + 1;
    const verdict = (): RecommendationType => {
      if (best >= majority) return 'BEST';
      if (good >= majority) return 'RECOMMENDED';
      return bad >= majority ? 'NOT_RECOMMENDED' : 'UNKNOWN';
    };
    return { numPlayers: group.numPlayers ?? '0', recommendation: verdict() };
  },
};
