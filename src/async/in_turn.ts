/** The end of the latest work, by name. */
const ends = new Map<string, Promise<void>>();

/** Starts `work` when all earlier work with the same name has ended, successfully or not. */
export function inTurn<T>(name: string, work: () => Promise<T>): Promise<T> {
  const turn = (ends.get(name) ?? Promise.resolve()).then(work);
  const leave = () => {
    if (ends.get(name) === end) ends.delete(name);
  };
  const end = turn.then(leave, leave);
  ends.set(name, end);
  return turn;
}
