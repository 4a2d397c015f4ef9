/*
 * Words the goal of a challenge as one line, put together from translated words and the numbers
 * that its type uses. The type picks the parts and their order, so the other numbers may be null
 * without showing.
 */
import { name } from '#/extensions/challenge_type';
import { toLowerCaseByLang } from '#/extensions/string';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { ChallengeState } from '#/models/challenge_state';

/**
 * Only these five fields are read, so a value need not be a complete challenge to get its line.
 */
type Goal = Pick<
  ChallengeState,
  'challengeType' | 'gamesChallengeCount' | 'playsChallengeCount' | 'reachHIndex' | 'reachScore'
>;

/** The goal in one line. A number that is still to be entered shows as 0. */
export function subTitle(texts: BoardGamesLocalizations, challenge: Goal): string {
  const { challengeType, gamesChallengeCount, playsChallengeCount, reachHIndex, reachScore } =
    challenge;
  const text = (key: TextKey) => texts.text(key);
  const lower = (key: TextKey) => toLowerCaseByLang(texts, texts.text(key));
  // Null becomes 0 before joining, because `join` would turn it into an empty text and leave two
  // spaces: "a", null, "b" gives "a 0 b".
  const line = (...parts: (string | number | null)[]) => parts.map(part => part ?? 0).join(' ');
  switch (challengeType) {
    case 'GAMES_X_TIMES':
      return line(
        text('play'),
        gamesChallengeCount,
        lower('games'),
        playsChallengeCount,
        text('time_each'),
      );
    case 'RECORD_PLAYS':
      return line(text('record'), playsChallengeCount, lower('plays'));
    case 'NEXT_H_INDEX':
      return line(text('reach'), reachHIndex, text('games_played'));
    case 'REACH_SCORE':
      return line(text('reach'), reachScore, lower('score'));
    // A type without a line of its own, such as RECORD_PLAYS_DAYS, shows its name.
    default:
      return name(texts, challengeType);
  }
}
