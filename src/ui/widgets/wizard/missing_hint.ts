import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';

/** Names the steps that keep the form from being saved, by their titles. */
export function missingHint(
  texts: BoardGamesLocalizations,
  isMissing: Partial<Record<TextKey, boolean>>,
): string | undefined {
  const titles = Object.entries(isMissing).flatMap(([title, missing]) =>
    missing ? [texts.text(title as TextKey)] : [],
  );
  if (titles.length === 0) return undefined;
  return texts.replaceText('still_missing', '%%WHAT%%', titles.join(', '));
}
