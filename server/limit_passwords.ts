import { addAbortListener } from 'node:events';
import type { Answer } from './outside';
import { tallyByMinute } from './tally';

/** How many wrong passwords a minute BGG gets from one client, and from all together. */
export type PasswordLimits = Readonly<{ wrongForOne: number; wrongForAll: number }>;

const ALL = 'all';

/** Only a user who is signed in gets this cookie. */
const isRight = ({ setCookies }: Answer) =>
  setCookies.some(cookie => cookie.startsWith('bggpassword='));

/**
 * Nobody can try out passwords: BGG sees this server alone, and might lock out all its users. Right ones do
 * not count, as everybody at a club may share one address.
 */
export function limitPasswords({ wrongForOne, wrongForAll }: PasswordLimits) {
  const wrong = tallyByMinute();
  const underWay = new Map<Promise<unknown>, string>();

  /** Null in place of an answer once there were too many wrong ones, or the client has left before its turn. */
  return async (
    client: string,
    signal: AbortSignal,
    signIn: () => Promise<Answer>,
  ): Promise<Answer | null> => {
    const left = new Promise(resolve => addAbortListener(signal, resolve));
    for (;;) {
      if (signal.aborted) return null;
      const forOne = wrongForOne - wrong.of(client);
      const forAll = wrongForAll - wrong.of(ALL);
      if (forOne <= 0 || forAll <= 0) return null;
      const own = [...underWay.values()].filter(each => each === client);
      if (own.length < forOne && underWay.size < forAll) break;
      // Each of those under way may be a wrong one.
      await Promise.race([left, ...underWay.keys()]).catch(() => {});
    }
    const answer = signIn();
    underWay.set(answer, client);
    try {
      const answered = await answer;
      // Where BGG is out of order, it has not looked at the password.
      if (!isRight(answered) && answered.response.status < 500) {
        wrong.add(client);
        wrong.add(ALL);
      }
      return answered;
    } finally {
      underWay.delete(answer);
    }
  };
}
