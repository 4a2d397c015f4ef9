import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengeRegion, ChallengeType } from '#/models/enumerations';

/** The type as rows and usage events name it. Its texts are found by it, too. */
export const code = (type: ChallengeType) => type.toLowerCase() as Lowercase<ChallengeType>;

export const name = (texts: BoardGamesLocalizations, type: ChallengeType): string =>
  texts.text(code(type));

export const description = (texts: BoardGamesLocalizations, type: ChallengeType): string =>
  texts.text(`${code(type)}_msg`);

/** A form with a suggested goal. It needs the h-index of the device's owner, if that is known. */
export function newChallengeState(
  type: ChallengeType,
  region: ChallengeRegion,
  hIndex: number | null,
): ChallengesNewState {
  const start = (values: Parameters<typeof ChallengesNewState.startChallenge>[2]) =>
    ChallengesNewState.startChallenge(region, type, values);
  switch (type) {
    case 'GAMES_X_TIMES':
      return start({ gamesChallengeCount: 5, playsChallengeCount: 5 });
    case 'RECORD_PLAYS':
      return start({ playsChallengeCount: 10 });
    case 'NEXT_H_INDEX':
      return start({ reachHIndex: hIndex === null ? 3 : hIndex + 1 });
    case 'REACH_SCORE':
      return start({ reachScore: 100 });
    default:
      return start({ gamesChallengeCount: 1 });
  }
}
