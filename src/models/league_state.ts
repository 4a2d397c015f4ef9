import { getStringDB } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import { MettingState } from '#/models/metting_state';
import type { PlayerState } from '#/models/player_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { joinIds, readDate } from '#/models/stored_values';

export type LeagueState = Readonly<{
  id: number;
  name: string;
  players: readonly PlayerState[];
  location: LocationState | null;
  games: readonly StoredGame[];
  numberOfPlaysByGame: number;
  completed: boolean;
  createdDate: string | null;
  /** How much of the league has been played, 0 to 100; null until computed. */
  percentage: number | null;
}>;

export const LeagueState = {
  fromRepository: (
    row: Stored<LeagueRepository>,
    games: readonly StoredGame[],
    location: LocationState | null,
    players: readonly PlayerState[],
  ): LeagueState => ({
    id: row.id,
    name: row.name,
    players,
    location,
    games,
    numberOfPlaysByGame: row.numberOfPlaysByGame,
    completed: row.completed === 1,
    createdDate: readDate(row.createdDate),
    percentage: null,
  }),

  toRepository: (league: Draft<LeagueState>): LeagueRepository => ({
    id: league.id,
    name: league.name,
    players: joinIds(league.players),
    locationId: league.location?.id ?? null,
    games: joinIds(league.games),
    numberOfPlaysByGame: league.numberOfPlaysByGame,
    completed: Number(league.completed),
    createdDate: league.createdDate && getStringDB(league.createdDate),
  }),

  getSubtitle: (
    texts: BoardGamesLocalizations,
    { createdDate, location }: Pick<LeagueState, 'createdDate' | 'location'>,
  ): string =>
    MettingState.getSubtitle(texts, { initialDate: createdDate, location }, { addYear: true }),
};
