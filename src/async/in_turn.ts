/** Of each name the end of the work that was handed over last. */
const ends = new Map<string, Promise<void>>();

/** Starts `work` when all that was handed over before under the same name has ended, well or badly. */
export function inTurn<T>(name: string, work: () => Promise<T>): Promise<T> {
  const turn = (ends.get(name) ?? Promise.resolve()).then(work);
  const leave = () => {
    if (ends.get(name) === end) ends.delete(name);
  };
  const end = turn.then(leave, leave);
  ends.set(name, end);
  return turn;
}
