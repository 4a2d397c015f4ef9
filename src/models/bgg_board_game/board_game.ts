import * as v from 'valibot';
import {
  type BoardGamePoll,
  BoardGamePollResultPlayerEntity,
  poll,
} from '#/models/bgg_board_game/board_game_poll';
import { list, record } from '#/models/bgg_board_game/json_schema';
import type { Pair } from '#/models/pair';

const linked = record({ objectId: v.number(), name: v.string() });
/** A designer, artist, mechanic, expansion, accessory, publisher, honour or version of a game. */
export type BoardGameObject = v.InferOutput<typeof linked>;

const rank = record({
  /** "boardgame" is the ranking of all games; others are "strategygames", "wargames" ... */
  name: v.string(),
  type: v.string(),
  id: v.number(),
  friendlyName: v.string(),
  value: v.number(),
  bayesaverage: v.number(),
});
/** The position of a game in one ranking. */
export type BoardGameRank = v.InferOutput<typeof rank>;

const boardGame = record({
  id: v.number(),
  /** "boardgame" or "boardgameexpansion". */
  type: v.string(),
  name: v.string(),
  yearPublished: v.number(),
  minPlayers: v.number(),
  /** Minutes, as the two below. */
  playingTime: v.number(),
  maxPlayers: v.number(),
  minPlayTime: v.number(),
  maxPlayTime: v.number(),
  age: v.number(),
  /** HTML. */
  description: v.string(),
  thumbnail: v.string(),
  image: v.string(),
  designers: list(linked),
  artists: list(linked),
  mechanics: list(linked),
  expansions: list(linked),
  accessories: list(linked),
  publishers: list(linked),
  honors: list(linked),
  versions: list(linked),
  /** The average rating of BGG's users. */
  average: v.nullable(v.number()),
  /** How hard the game is, from 1 to 5. */
  averageweight: v.nullable(v.number()),
  rankBoardgame: v.nullable(v.number()),
  polls: list(poll),
  numComment: v.nullable(v.number()),
  numWeights: v.nullable(v.number()),
  usersRated: v.nullable(v.number()),
  /** Only the rankings that the game has a place in. */
  ranks: list(rank),
});
/** A game or expansion as BGG describes it. */
export type BoardGame = v.InferOutput<typeof boardGame>;

export const BoardGame = {
  /** Reads a game that was saved as JSON. Raises an error for one that lacks a field. */
  fromMap: v.parser(boardGame),

  isExpansion: (game: BoardGame): boolean => game.type === 'boardgameexpansion',

  isCooperative: (game: BoardGame): boolean =>
    game.mechanics.some(({ name }) => name.toLowerCase().includes('cooperative')),

  /** The player counts that the community finds best (first), and those it finds good (second). */
  calculatePlayersRecommended(game: BoardGame): Pair<readonly number[], readonly number[]> | null {
    const answers = findPoll(game, 'suggested_numplayers');
    if (!answers) return null;
    const verdicts = answers.results.map(BoardGamePollResultPlayerEntity.create);
    const best = verdicts.filter(({ recommendation }) => recommendation === 'BEST');
    const good = verdicts.filter(
      ({ recommendation }) => recommendation === 'BEST' || recommendation === 'RECOMMENDED',
    );
    return { first: playerCounts(best), second: playerCounts(good) };
  },

  /** The age with most votes, the first of them on a draw; null if nobody has voted. */
  calculateAgeRecommended(game: BoardGame): string | null {
    const votes = findPoll(game, 'suggested_playerage')?.results[0]?.results ?? [];
    const [first] = votes.toSorted((a, b) => b.numvotes - a.numvotes);
    return first?.numvotes ? first.value : null;
  },
};

const findPoll = (game: BoardGame, name: string): BoardGamePoll | undefined =>
  game.polls.find(each => each.name === name);

/** "4+" is no player count. */
const playerCounts = (groups: readonly BoardGamePollResultPlayerEntity[]): readonly number[] =>
  groups.filter(({ numPlayers }) => /^\d+$/.test(numPlayers)).map(each => Number(each.numPlayers));
