/*
 * Builds the text with which a game night is shared. The standings and the owner decide between
 * the message of a win and that of a mere meeting; the date is filled in, the plays are mentioned
 * if there are any, and shareText finishes the text with the winning score.
 */
import { getHumanDateStringLang, now } from '#/extensions/date_time';
import { getWinningScore } from '#/extensions/player_metting';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';

export function getShareText(
  texts: BoardGamesLocalizations,
  metting: MettingState,
  standings: readonly PlayerScore[],
  plays: readonly PlayState[],
  owner: PlayerState | null,
): string {
  const winningScore = getWinningScore(standings, owner);
  // A meeting without a date takes that of the first play in the order given, as nothing is sorted
  // here. Without plays it is the current time.
  const date = metting.initialDate ?? plays[0]?.playDate ?? now();
  const message = texts.replaceText(
    winningScore === null ? 'share_metting_played_msg' : 'share_metting_won_msg',
    '%%DATE%%',
    getHumanDateStringLang(texts, date, { useToday: false, addYear: false }),
  );
  // The space in front belongs to this part, so that a meeting without plays leaves no stray space
  // behind.
  const count =
    plays.length > 0 ? ` ${texts.replaceText('share_plays_msg', '%%PLAYS%%', plays.length)}` : '';
  return shareText(texts, message + count, winningScore);
}
