import { addDays, now, parseISO } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengeRegion, ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import { LogsModule } from '#/platform/logs_module';

// Dates.

/** The local date-time that a stored or received text denotes; null, and a log entry, for no date. */
export function getDateTime(text: string): string | null {
  try {
    return parseISO(text);
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    return null;
  }
}

export { getDateTime as getDate };

/**
 * Whether a daily task is due again. A date in the future was noted by a clock that was ahead, and is
 * ignored.
 */
export function isDue(lastDate: string | null): boolean {
  const date = lastDate && getDateTime(lastDate);
  return !date || date < addDays(now(), -1) || date > now();
}

const monthNames = 'JanFebMarAprMayJunJulAugSepOctNovDec';

/** Reads the dates of forum threads, "Thu, 14 Jun 2007 03:04:05 +0000", as they are written. */
export function getDateByString(text: string): string | null {
  const [, day = '', monthName = '', year = '', time = ''] =
    /^\w{3}, (\d\d?) (\w{3}) (\d{4}) (\d\d:\d\d)/.exec(text) ?? [];
  const month = monthNames.indexOf(monthName) / 3 + 1;
  return getDateTime(`${year}-${String(month).padStart(2, '0')}-${day.padStart(2, '0')} ${time}`);
}

// Colours.

/** The colour of a stored "aarrggbb" text. */
export function toColor(text: string | null): string | null {
  if (text === null || !/^[\da-f]{1,8}$/i.test(text)) return null;
  const argb = text.toLowerCase().padStart(8, '0');
  const alpha = argb.slice(0, 2);
  return `#${argb.slice(2)}${alpha === 'ff' ? '' : alpha}`;
}

// Searching and sorting.

/** Letters that are not a plain letter with a mark on it, as people write them without their keyboard. */
const plainLetters: Readonly<Record<string, string>> = {
  ẞ: 'SS',
  ß: 'ss',
  Œ: 'OE',
  œ: 'oe',
  Æ: 'AE',
  æ: 'ae',
  Ø: 'O',
  ø: 'o',
  Þ: 'TH',
  þ: 'th',
  Ð: 'D',
  ð: 'd',
  Đ: 'D',
  đ: 'd',
  Ł: 'L',
  ł: 'l',
  ı: 'i',
};
const specialLetters = new RegExp(`[${Object.keys(plainLetters).join('')}]`, 'g');

export const removeDiacritics = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(specialLetters, letter => plainLetters[letter] ?? letter)
    .normalize('NFC');

const removeSpecialCharacters = (text: string): string =>
  text.replace(/[¡!¿?()/:;,.ºª%&=\-_+*<>]/g, '');

const removeArticlesAtTheBeginning = (text: string): string =>
  text.replace(/^(the|an?|el|la|los|las) /i, '');

/** Names and queries both pass through here; a name matches when it contains the query. */
export const prepareToSearch = (text: string): string =>
  removeSpecialCharacters(removeDiacritics(text.toLowerCase()))
    // "Catan - Seafarers" has lost its dash and shall be found by "catan seafarers".
    .replace(/\s+/g, ' ')
    .trim();

/** Lists of games are sorted by this: "The Castles" stands under C. */
export const prepareToSort = (name: string): string =>
  removeArticlesAtTheBeginning(removeSpecialCharacters(removeDiacritics(name)));

// Texts for the user.

export const noInfoIfIsEmpty = (texts: BoardGamesLocalizations, text: string): string =>
  text || texts.text('no_info');

// Stored codes.

const memberOf = <Member extends string>(members: readonly Member[], code: string) =>
  members.find(member => member.toLowerCase() === code);

export const toChallengeType = (code: string): ChallengeType =>
  memberOf(ChallengeType, code) ?? 'MAX_AVG_SCORE';

export const toChallengeRegion = (code: string): ChallengeRegion =>
  memberOf(ChallengeRegion, code) ?? 'LOCAL';

export const toTemplateLocalChallenge = (code: string): TemplateLocalChallenge =>
  memberOf(TemplateLocalChallenge, code) ?? 'PLAY_WITH_BBF';
