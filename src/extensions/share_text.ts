import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/** What goes with a shared picture. Points are told only by those who won with them. */
export function shareText(
  texts: BoardGamesLocalizations,
  sentence: string,
  points: number | null,
): string {
  const score = points === null ? '' : texts.replaceText('share_score_msg', '%%POINTS%%', points);
  return `${sentence}${score} ${texts.text('hashtag')}`;
}
