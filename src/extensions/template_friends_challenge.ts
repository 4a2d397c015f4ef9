/*
 * Gives a template for challenges among friends its name, its description and the state a new
 * challenge starts from. Both texts are found by the template in lower case, the description with
 * '_msg' added.
 */
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { TemplateFriendsChallenge } from '#/models/enumerations';

const code = (template: TemplateFriendsChallenge) =>
  template.toLowerCase() as Lowercase<TemplateFriendsChallenge>;

export const name = (texts: BoardGamesLocalizations, template: TemplateFriendsChallenge): string =>
  texts.text(code(template));

export const description = (
  texts: BoardGamesLocalizations,
  template: TemplateFriendsChallenge,
): string => texts.text(`${code(template)}_msg`);

/**
 * Every template starts as MAX_SCORE; only the template kept in the state tells them apart.
 */
export const newChallengeState = (
  templateFriendsChallenge: TemplateFriendsChallenge,
): ChallengesNewState =>
  ChallengesNewState.startChallenge('FRIENDS', 'MAX_SCORE', { templateFriendsChallenge });
