import { subTitle as challengeSubTitle } from '#/extensions/challenge_state';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { ChallengesNewState } from '#/models/challenges_new_state';

/** The goal of the form in one line. The user does not choose the h-index, so it is not named. */
export const subTitle = (texts: BoardGamesLocalizations, form: ChallengesNewState): string =>
  form.challengeType === 'NEXT_H_INDEX'
    ? texts.text('next_h_index')
    : challengeSubTitle(texts, form);
