/*
 * Builds a whole backup in memory from one seeded generator, which is passed from step to step:
 * games first, then evenings, then the plays and results of each evening. Each draw moves the
 * generator on, so adding, removing or reordering one changes what is drawn after it. Rows point
 * at each other by ids that are list position plus one, so lists and ids must stay in step. The
 * dates hang on `lastDay`, which by default moves along with today.
 */
import { addDays, getDateStringDB, getMonth, now } from '#/extensions/date_time';
import { GameRepository } from '#/models/repository/game_repository';
import type { LocationRepository } from '#/models/repository/location_repository';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { ResColors } from '#/res/res_colors';
import type { Backup } from '#/services/backup/backup';
import { type Chance, chance } from '#/services/demo/chance';
import {
  firstNames,
  guilds,
  lastNames,
  locations,
  moods,
  places,
  playComments,
  players,
  playTags,
  things,
} from '#/services/demo/demo_words';

type Game = Stored<GameRepository>;
type Evening = Readonly<{ day: string; plays: number }>;

const OWNER = 1;
/**
 * With 24 names in `players` these two ids are 25 and 26. They belong to the two nameless rows
 * that `createPlayers` adds at the end, in this order.
 */
const ANONYMOUS = players.length + 1;
const AUTOMA = players.length + 2;
const pawnColors = ['Red', 'Blue', 'Green', 'Yellow', 'Black', 'White'];
const personColors = ResColors.getColors();

/**
 * An invented log, the same one for the same wishes, in the form in which a backup is restored. The
 * more plays it has, the further back it reaches: `pause` days lie between two evenings, on average.
 */
export function createDemoLog({
  games = 60,
  plays = 400,
  pause = 3,
  lastDay = addDays(now(), -1),
} = {}): Backup {
  // The number of games is also the seed, so a log of 61 games is not the log of 60 with one more.
  const luck = chance(games);
  const collection = createGames(luck, games);
  const evenings = createEvenings(luck, plays, pause, lastDay);
  const log = createPlays(luck, collection, evenings);
  return {
    games: collection,
    players: createPlayers(),
    locations: locations.map(
      (name, i): Stored<LocationRepository> => ({ id: i + 1, name, color: colorOf(i) }),
    ),
    ...log,
    lents: [],
    finalScoringCategories: [],
    finalScoring: [],
    images: [],
    mettings: [],
    objects: [],
    challenges: [],
    leagues: [],
    customFields: [],
    customData: [],
    campaigns: [],
    playerCampaigns: [],
    bggChanges: [],
    bggNotes: [],
  };
}

/** They are unknown to BGG, which would otherwise be asked about games that it does not have. */
function createGames(luck: Chance, count: number): Game[] {
  const pairs = <A, B>(first: readonly A[], second: readonly B[]) =>
    first.flatMap(one => second.map(other => [one, other] as const));
  // The word lists give 4 × 396 + 484 = 2068 names. `some` stops at the end of the list, so a
  // larger wish yields 2068 games.
  const names = [
    ...pairs(moods, things).map(([mood, thing]) => `The ${mood} ${thing}`),
    ...pairs(guilds, places).map(([guild, place]) => `${guild} of ${place}`),
    ...pairs(places, things).map(([place, thing]) => `${place}: ${thing}`),
    ...pairs(moods, guilds).map(([mood, guild]) => `${mood} ${guild}`),
    ...pairs(things, guilds).map(([thing, guild]) => `${thing} & ${guild}`),
  ];
  const person = () => `${luck.pick(firstNames)} ${luck.pick(lastNames)}`;
  // `some` takes names without putting them back, and draws them all before the first game gets
  // its other values.
  return luck.some(names, count).map((name, i): Game => {
    const minutes = luck.pick([15, 20, 30, 45, 60, 90, 120]);
    const isOwned = !luck.once(4);
    // Ratings are drawn as whole numbers and then divided: `myRating` runs from 4 to 10 in halves,
    // `average` from 5.20 to 8.70. The wishlist draw happens only for a game that is not owned, so
    // games differ in how many draws they use.
    return {
      ...GameRepository.empty(),
      id: i + 1,
      name,
      cooperative: Number(luck.once(6)),
      yearPublished: luck.between(1994, 2025),
      minPlayers: luck.pick([1, 2, 2]),
      maxPlayers: luck.pick([4, 4, 5, 6, 6, 8]),
      minPlayTime: minutes,
      maxPlayTime: minutes * luck.pick([1, 2]),
      minAge: 10,
      designers: person(),
      artists: person(),
      own: Number(isOwned),
      wishlist: Number(!isOwned && luck.once(2)),
      average: luck.between(520, 870) / 100,
      averageweight: luck.between(105, 430) / 100,
      myRating: luck.between(8, 20) / 2,
      calculateWinner: Number(luck.once(20)),
      tags: luck.once(5) ? 'favourite' : '',
    };
  });
}

/** There is somebody in every colour that people can choose. */
const colorOf = (i: number): string | null => personColors[i % personColors.length] ?? null;

/**
 * Draws nothing from the generator. The order of `players` decides the ids, and so who is the
 * owner and who sits at which place.
 */
function createPlayers(): Stored<PlayerRepository>[] {
  return [...players, '', ''].map((name, i) => ({
    id: i + 1,
    name,
    color: colorOf(i),
    me: Number(i + 1 === OWNER),
    image: null,
    bggUsername: null,
    isAnonymous: Number(i + 1 === ANONYMOUS),
    isAutoma: Number(i + 1 === AUTOMA),
  }));
}

/** The oldest first. People play more in winter. */
function createEvenings(luck: Chance, plays: number, pause: number, lastDay: string): Evening[] {
  const evenings: Evening[] = [];
  let day = lastDay;
  // Goes back in time from `lastDay`. Each evening takes at least one play and at most what is
  // left, so the loop ends with exactly `plays` of them; with 0 there are no evenings.
  for (let left = plays; left > 0; ) {
    const isWinter = [11, 12, 1, 2].includes(getMonth(day));
    const count = Math.min(left, luck.between(1, isWinter ? 6 : 3));
    evenings.push({ day: getDateStringDB(day), plays: count });
    left -= count;
    // The range is centred on `pause`: 3 gives 1 to 5 days. It is at least one day, so two
    // evenings never share a date.
    day = addDays(day, -luck.between(1, 2 * pause - 1));
  }
  // `createPlays` needs the oldest first: it numbers plays in this order and lets the known games
  // grow along it.
  return evenings.reverse();
}

/** Each evening has its place and its people, who play one game after the other. */
function createPlays(
  luck: Chance,
  games: readonly Game[],
  evenings: readonly Evening[],
): Pick<Backup, 'plays' | 'playersPlays'> {
  const plays: Stored<PlaysRepository>[] = [];
  const playersPlays: Stored<PlayersPlaysRepository>[] = [];
  for (const [i, evening] of evenings.entries()) {
    const locationId = luck.between(1, locations.length);
    const people = createTable(luck, locationId);
    // The table is fixed for the evening, so games with too few seats are left out once, before
    // the rounds.
    const playable = games.filter(game => (game.maxPlayers ?? 0) >= people.length);
    // The collection has grown with the years.
    const known = Math.ceil((playable.length * (evenings.length + i + 1)) / (2 * evenings.length));
    // With 40 playable games and 100 evenings, `known` is ceil(40 × 101 / 200) = 21 on the first
    // evening and 40 on the last.
    for (let round = 0; round < evening.plays; round++) {
      // Low numbers come up most: these are the favourites.
      const favourite = luck.between(0, luck.between(0, luck.between(0, known - 1)));
      const game = playable[favourite] as Game;
      const play = createPlay(luck, evening.day, round, game, locationId);
      plays.push({ ...play, id: plays.length + 1 });
      for (const result of createResults(luck, game, people)) {
        // The play has already been pushed, so the length of `plays` is now its id.
        playersPlays.push({ ...result, id: playersPlays.length + 1, playId: plays.length });
      }
    }
  }
  return { plays, playersPlays };
}

/** Every place has its regulars; the owner of the device is seldom missing. */
function createTable(luck: Chance, locationId: number): number[] {
  // Place 1 has the players 2 to 9, place 2 has 5 to 12, place 5 has 14 to 21. The owner's id 1 is
  // never among them, so nobody sits at a table twice.
  const regulars = Array.from({ length: 8 }, (_, i) => locationId * 3 - 1 + i);
  const others = luck.some(regulars, luck.between(1, 5));
  const people = luck.once(12) ? others : [OWNER, ...others];
  // Happens only when the owner is missing and a single regular was drawn.
  if (people.length === 1) return [...people, AUTOMA];
  // The limit keeps a table at six people, as many as there are pawn colours.
  return luck.once(15) && people.length < 6 ? [...people, ANONYMOUS] : people;
}

function createPlay(
  luck: Chance,
  day: string,
  round: number,
  game: Game,
  locationId: number,
): PlaysRepository {
  // Minutes start at 10 so that they have two digits without padding. An evening has at most six
  // rounds, so the hours run from 16 to 21.
  const time = `${16 + round}:${luck.between(10, 59)}:00`;
  const isOnline = luck.once(20);
  return {
    id: null,
    // Like plays that come from BGG, some know only their day.
    playDate: luck.once(6) ? day : `${day} ${time}`,
    gameId: game.id,
    locationId: isOnline ? null : locationId,
    notes: luck.once(5) ? luck.pick(playComments) : null,
    online: Number(isOnline),
    bggPlayId: null,
    length: luck.once(4) ? null : luck.between(game.minPlayTime ?? 0, (game.maxPlayTime ?? 0) + 15),
    incomplete: Number(luck.once(60)),
    mettingId: null,
    leagueId: null,
    expansionBggIds: null,
    quantity: luck.once(25) ? 2 : 1,
    tags: luck.once(8) ? luck.some(playTags, luck.between(1, 2)).join(',') : '',
    noInStats: Number(luck.once(40)),
    campaignId: null,
  };
}

function createResults(
  luck: Chance,
  game: Game,
  people: readonly number[],
): Omit<PlayersPlaysRepository, 'id' | 'playId'>[] {
  // Gives each game a scale of its own: game 1 has scores from 22 to 44, game 8 from 106 to 212,
  // game 9 from 10 to 20.
  const usualScore = 10 + (game.id % 9) * 12;
  const scores = people.map(() => luck.between(usualScore, 2 * usualScore));
  // With `calculateWinner` 1 the lowest score wins. Everybody who has the best score wins, so a
  // tie has several winners.
  const best = game.calculateWinner === 1 ? Math.min(...scores) : Math.max(...scores);
  // One draw for the whole table: in a cooperative game all win or all lose.
  const allWin = luck.once(2);
  const pawns = luck.some(pawnColors, people.length);
  const first = luck.between(0, people.length - 1);
  return people.map((playerId, seat) => ({
    playerId,
    score: game.cooperative ? null : (scores[seat] ?? null),
    winner: Number(game.cooperative ? allWin : scores[seat] === best),
    startPlayer: Number(seat === first),
    seatOrder: seat + 1,
    color: pawns[seat] ?? null,
    team: null,
  }));
}
