/*
 * Makes up the board games that the service offers, along with the people, publishers and
 * mechanics they link to. createGames builds one game for each id from 1 upwards, drawing its
 * values from chance(id), and only then works out the ranks, since a place depends on all the
 * other games. That is why createGame leaves both ranks null and the second pass copies each game
 * with its places filled in. An expansion takes much of its data from the game with the id before
 * its own.
 */
import { chance } from '#/services/demo/chance';
import {
  companies,
  expansionNames,
  firstNames,
  guilds,
  honors,
  lastNames,
  mechanics,
  moods,
  places,
  things,
} from '#/services/demo/demo_words';

/** A designer, a company, a mechanic, another game: whatever a game links to. */
export type Link = Readonly<{ id: number; name: string }>;

/**
 * Link ids are unique only within their kind: people and publishers both count from 1. Expansions
 * have null in both rank fields, just like games with too few ratings.
 */
export type Game = Readonly<{
  id: number;
  type: 'boardgame' | 'boardgameexpansion';
  name: string;
  alternateNames: readonly string[];
  description: string;
  year: number;
  minPlayers: number;
  maxPlayers: number;
  minTime: number;
  maxTime: number;
  age: number;
  designers: readonly Link[];
  artists: readonly Link[];
  publishers: readonly Link[];
  mechanics: readonly Link[];
  honors: readonly Link[];
  versions: readonly Link[];
  accessories: readonly Link[];
  /** The game that an expansion belongs to. */
  baseId: number | null;
  average: number;
  usersRated: number;
  weight: number;
  family: (typeof families)[number]['name'];
  /** The places among all games and in the family, null as long as too few people have rated it. */
  rank: number | null;
  familyRank: number | null;
  fans: number;
}>;

/**
 * The constant literal types matter here, because the type of a game's family is the union of
 * these names. The ranking page finds an entry by its path and takes the heading from its title.
 */
export const families = [
  { id: 5497, name: 'strategygames', title: 'Strategy Game Rank', path: 'strategygames' },
  { id: 5499, name: 'familygames', title: 'Family Game Rank', path: 'familygames' },
  { id: 5498, name: 'partygames', title: 'Party Game Rank', path: 'partygames' },
  { id: 5496, name: 'thematic', title: 'Thematic Rank', path: 'thematic' },
  { id: 4666, name: 'abstracts', title: 'Abstract Game Rank', path: 'abstracts' },
  { id: 4664, name: 'wargames', title: 'War Game Rank', path: 'wargames' },
  { id: 4665, name: 'childrensgames', title: "Children's Game Rank", path: 'childrensgames' },
] as const;

const links = (names: readonly string[], firstId: number): Link[] =>
  names.map((name, i) => ({ id: firstId + i, name }));

/**
 * Each last name gives two people whose first names lie five apart in their list, wrapping round
 * at its end. Ids follow this order, so the second last name belongs to the people 3 and 4.
 */
const people = links(
  lastNames.flatMap((last, i) =>
    [0, 5].map(step => `${firstNames[(i + step) % firstNames.length]} ${last}`),
  ),
  1,
);
export const designers = people.slice(0, 14);
/**
 * The slices overlap on purpose of the indexes: people 13 and 14 can be both designer and artist,
 * under the same id.
 */
export const artists = people.slice(12);
export const publishers = links(companies, 1);
export const allMechanics = links(mechanics, 2001);

const isExpansion = (id: number) => id % 10 === 0;

/** Two lists run through side by side, so that each pair comes up once in each form. */
function nameOf(id: number): string {
  // The four forms take turns by id, and each moves on one step with every fourth id, starting 37
  // steps after the form before. Id 7 gives 1 + 3 * 37 = 112.
  const turn = Math.floor(id / 4) + (id % 4) * 37;
  const first = turn % things.length;
  // The second index slips by one after each full pass through the things; with lists of equal
  // length the same pairs would otherwise return at once. The guilds must be at least as many as
  // the things, and the moods as the places, or a name would contain "undefined".
  const second = (turn + Math.floor(turn / things.length)) % places.length;
  switch (id % 4) {
    case 0:
      return `${guilds[first]} of ${places[second]}`;
    case 1:
      return `The ${moods[second]} ${things[first]}`;
    case 2:
      return `${places[second]}: ${things[first]}`;
    default:
      return `${moods[second]} ${guilds[first]}`;
  }
}

function createGame(id: number): Game {
  const luck = chance(id);
  // The base is built anew instead of looked up, which relies on chance giving the same draws for
  // the same id. Id 10 builds game 9, which is no expansion itself, so the recursion ends after
  // one step.
  const base = isExpansion(id) ? createGame(id - 1) : null;
  const name = base ? `${base.name} – ${luck.pick(expansionNames)}` : nameOf(id);
  const minPlayers = luck.pick([1, 1, 2, 2, 2, 3]);
  const minTime = luck.pick([15, 20, 30, 45, 60, 90]);
  const weight = luck.between(105, 430) / 100;
  const usersRated = luck.between(40, 60_000);
  return {
    id,
    type: base ? 'boardgameexpansion' : 'boardgame',
    name,
    alternateNames: luck.once(3) ? [`${name} (Second Edition)`, `Das Spiel: ${name}`] : [],
    description: describe(name, luck.pick(places), luck.pick(guilds)),
    year: luck.between(1994, 2025),
    minPlayers: base?.minPlayers ?? minPlayers,
    maxPlayers: base?.maxPlayers ?? luck.pick([minPlayers + 1, 4, 4, 5, 6, 8]),
    minTime: base?.minTime ?? minTime,
    maxTime: base?.maxTime ?? luck.pick([minTime, minTime * 2]),
    age: luck.pick([6, 8, 10, 12, 14]),
    designers: base?.designers ?? luck.some(designers, luck.pick([1, 1, 2])),
    artists: base?.artists ?? luck.some(artists, luck.pick([1, 2])),
    publishers: base?.publishers ?? luck.some(publishers, luck.pick([1, 2])),
    mechanics: base?.mechanics ?? luck.some(allMechanics, luck.between(1, 4)),
    honors: luck.once(12) ? links([luck.pick(honors)], 30_000 + id) : [],
    versions: links(['English edition', 'Deutsche Ausgabe'], 40_000 + id * 2),
    accessories: luck.once(15) ? links([`${name}: Wooden Pieces`], 60_000 + id) : [],
    baseId: base?.id ?? null,
    average: luck.between(520, 870) / 100,
    usersRated,
    weight,
    family: luck.pick(families).name,
    rank: null,
    familyRank: null,
    fans: Math.floor(usersRated / 90),
  };
}

/**
 * The text contains line breaks, an ampersand and angle brackets, so whoever puts it into XML or
 * HTML has to escape it.
 */
const describe = (name: string, place: string, guild: string) =>
  `In ${name} you return to ${place}, where the ${guild} have left their work half done.\n\n` +
  'Each round you choose one of three cards, place it in your row & score what it touches. ' +
  'The player with the most points <after the last lamp goes out> wins.\n\n—description from the designer';

/** Every thirtieth game is too little known to be ranked; expansions never are. */
export function createGames(count: number): ReadonlyMap<number, Game> {
  const games = Array.from({ length: count }, (_, i) => createGame(i + 1));
  // The filter makes a new array, so sorting leaves the games in the order of their ids. It drops
  // 7, 37, 67 and so on. Equal averages are decided by the lower id, which keeps the places
  // definite.
  const ranked = games
    .filter(game => game.type === 'boardgame' && game.id % 30 !== 7)
    .sort((a, b) => b.average - a.average || a.id - b.id);
  // Places are not positions: the third game has place 3, the fourth already 7.
  const ranks = placesOf(ranked);
  // Each game has just one family, so the rankings of all families fit into one map without
  // overwriting each other.
  const familyRanks = new Map(
    families.flatMap(({ name }) => [...placesOf(ranked.filter(game => game.family === name))]),
  );
  return new Map(
    games.map(game => {
      const rank = ranks.get(game.id) ?? null;
      return [game.id, { ...game, rank, familyRank: familyRanks.get(game.id) ?? null }];
    }),
  );
}

/** The places 4 to 6 of each ranking are left to entries that name no game. */
const placesOf = (ranked: readonly Game[]) =>
  new Map(ranked.map((game, i) => [game.id, i < 3 ? i + 1 : i + 4]));
