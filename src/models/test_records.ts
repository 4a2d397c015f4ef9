/** Whole records for tests, which name only the fields that matter to them. */
import { eachStatus } from '#/models/edit_collection';
import type { StoredGame } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';

/**
 * Only the id is required, and the name follows from it: 3 gives "Player 3". The given values are
 * spread last, so they win over each default, the id included. A field passed as undefined also
 * replaces its default.
 */
export const testPlayer = (id: number, values: Partial<PlayerState> = {}): PlayerState => ({
  id,
  name: `Player ${id}`,
  color: null,
  me: false,
  image: null,
  bggUsername: null,
  isAnonymous: false,
  isAutoma: false,
  countPlays: null,
  winner: null,
  ...values,
});

/** A player's result in a play. */
export const testResult = (
  playerId: number,
  values: Partial<PlayersPlaysState> = {},
): PlayersPlaysState => ({
  id: playerId,
  player: testPlayer(playerId),
  score: null,
  winner: null,
  startPlayer: null,
  seatOrder: null,
  color: null,
  team: null,
  ...values,
});

/**
 * A game without any data from BGG. The statuses are spread in before the given values, so a test
 * can change a single status by naming it. The sizes of the image are 0 and not null, and one copy
 * is counted.
 */
export const testGame = (id: number, values: Partial<StoredGame> = {}): StoredGame => ({
  id,
  name: `Game ${id}`,
  bggId: null,
  bggCollId: null,
  yearPublished: null,
  minPlayers: null,
  maxPlayers: null,
  minPlayTime: null,
  maxPlayTime: null,
  minAge: null,
  urlThumb: null,
  urlImage: null,
  widthImage: 0,
  heightImage: 0,
  dominantColor: null,
  mutedColor: null,
  darkMutedColor: null,
  designers: null,
  artists: null,
  notes: null,
  ...eachStatus(status => status === 'own'),
  wishlistpriority: null,
  visible: true,
  expansion: false,
  cooperative: false,
  average: null,
  averageweight: null,
  rankBoardgame: null,
  addedDate: null,
  myRating: null,
  calculateWinner: 'HIGHER_SCORES',
  tags: [],
  copies: 1,
  countPlays: null,
  lastPlay: null,
  numFans: null,
  fanId: null,
  ...values,
});

/**
 * Unless a test passes another game, the play is of game 1, so plays with different ids belong to
 * the same game. That game is built anew on each call: compare it by its content or its id, not by
 * identity.
 */
export const testPlay = (id: number, values: Partial<PlayState> = {}): PlayState => ({
  id,
  playDate: '2024-03-07 18:00:00',
  game: testGame(1),
  location: null,
  notes: null,
  online: false,
  bggPlayId: null,
  length: null,
  incomplete: false,
  players: [],
  mettingId: null,
  leagueId: null,
  campaignId: null,
  expansionBggIds: [],
  quantity: 1,
  tags: [],
  noInStats: false,
  ...values,
});

/**
 * Unlike the other builders this one takes no id: each league gets 1 unless the values name
 * another. A test with two leagues has to give one of them its own id.
 */
export const testLeague = (values: Partial<LeagueState> = {}): LeagueState => ({
  id: 1,
  name: 'League',
  players: [],
  location: null,
  games: [],
  numberOfPlaysByGame: 1,
  ended: false,
  completed: false,
  createdDate: null,
  played: {},
  percentage: 0,
  ...values,
});
