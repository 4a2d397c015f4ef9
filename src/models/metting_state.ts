import { getDay, getHumanDateStringLang, getStringDB, getYear, now } from '#/extensions/date_time';
import { getQuantityPlays } from '#/extensions/list';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { joinIds, readDate } from '#/models/stored_values';
import { getWinningScore } from '#/statistics/player_metting';

/** A game night. */
export type MettingState = Readonly<{
  id: number;
  name: string;
  players: readonly PlayerState[];
  location: LocationState | null;
  games: readonly StoredGame[];
  /** Under way. */
  active: boolean;
  finished: boolean;
  initialDate: string | null;
}>;

export const MettingState = {
  fromRepository: (
    row: Stored<MettingsRepository>,
    games: readonly StoredGame[],
    location: LocationState | null,
    players: readonly PlayerState[],
  ): MettingState => ({
    id: row.id,
    name: row.name,
    players,
    location,
    games,
    active: row.active === 1,
    finished: row.finished === 1,
    initialDate: readDate(row.initialDate),
  }),

  toRepository: (metting: Draft<MettingState>): MettingsRepository => ({
    id: metting.id,
    name: metting.name,
    players: joinIds(metting.players),
    locationId: metting.location?.id ?? null,
    games: joinIds(metting.games),
    active: Number(metting.active),
    finished: Number(metting.finished),
    initialDate: metting.initialDate && getStringDB(metting.initialDate),
  }),

  /** The name that a new game night gets. It says the day. */
  getUsualName: (texts: BoardGamesLocalizations, day: string): string =>
    texts.replaceText(
      'metting_default_name',
      '%%DATE%%',
      getHumanDateStringLang(texts, day, { useToday: false, addYear: false }),
    ),

  /** When and where, as far as that is known. This year is not named unless `addYear` asks for it. */
  getSubtitle(
    texts: BoardGamesLocalizations,
    { initialDate, location }: Pick<MettingState, 'initialDate' | 'location'>,
    { addYear = false } = {},
  ): string {
    if (initialDate === null) return location?.name ?? '';
    const date = getHumanDateStringLang(texts, initialDate, {
      addYear: addYear || getYear(initialDate) !== getYear(now()),
    });
    return location
      ? texts.replaceSomeText('metting_date_and_location', {
          '%%DATE%%': date,
          '%%LOCATION%%': location.name,
        })
      : date;
  },

  /** What stands below the name: when, unless the name says so, where and with how many games. */
  getFacts(texts: BoardGamesLocalizations, metting: MettingState): string {
    const { name, initialDate, finished, location, games } = metting;
    // Names leave out the year, and only one that is over may be of any.
    const isOld = finished && initialDate !== null && getYear(initialDate) !== getYear(now());
    return [
      initialDate && saysDay(texts, name, initialDate) && !isOld
        ? location?.name
        : MettingState.getSubtitle(texts, metting),
      texts.replaceText('count_games', '0', games.length),
    ]
      .filter(Boolean)
      .join(' | ');
  },

  getShareText(
    texts: BoardGamesLocalizations,
    metting: MettingState,
    standings: readonly PlayerScore[],
    plays: readonly PlayState[],
    owner: PlayerState | null,
  ): string {
    // Before it is over, somebody else may still win.
    const winningScore = metting.finished ? getWinningScore(standings, owner) : null;
    const date = metting.initialDate ?? plays[0]?.playDate ?? now();
    const message = texts.replaceText(
      winningScore === null ? 'share_metting_played_msg' : 'share_metting_won_msg',
      '%%DATE%%',
      getHumanDateStringLang(texts, date, { useToday: false, addYear: false }),
    );
    const count =
      plays.length > 0
        ? ` ${texts.replaceText('share_plays_msg', '%%PLAYS%%', getQuantityPlays(plays))}`
        : '';
    return shareText(texts, message + count, winningScore);
  },
};

/** "15 January" has the letters of "5 January", but is another day. */
const saysDay = (texts: BoardGamesLocalizations, name: string, date: string): boolean =>
  name.includes(getHumanDateStringLang(texts, date, { addYear: false })) &&
  name.split(/\D+/).includes(String(getDay(date)));
