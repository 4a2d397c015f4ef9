import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/** The text that is shared with a picture. It names the points only if the user has won. */
export function shareText(
  texts: BoardGamesLocalizations,
  sentence: string,
  points: number | null,
): string {
  const score = points === null ? '' : texts.replaceText('share_score_msg', '%%POINTS%%', points);
  return `${sentence}${score} ${texts.text('hashtag')}`;
}
