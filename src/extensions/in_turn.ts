/** Of each name the end of the work that was handed over last. */
const ends = new Map<string, Promise<void>>();

/**
 * Starts `work` when all that was handed over before under the same name has ended, well or badly.
 * `isLast` tells whether nothing else waits behind it by now.
 */
export function inTurn<T>(name: string, work: (isLast: () => boolean) => Promise<T>): Promise<T> {
  const isLast = () => ends.get(name) === end;
  const turn = (ends.get(name) ?? Promise.resolve()).then(() => work(isLast));
  const leave = () => {
    if (isLast()) ends.delete(name);
  };
  const end = turn.then(leave, leave);
  ends.set(name, end);
  return turn;
}
