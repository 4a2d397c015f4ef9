import { moveTo } from '#/extensions/list';

/** Changes a chosen order, which is stored as the places of its members in the list of all. */
export function orderOperations<Member>(
  members: readonly Member[],
  read: () => readonly number[],
  write: (order: readonly number[]) => void,
) {
  const idOf = (member: Member) => members.indexOf(member);
  return {
    move: (moved: Member, target: Member) => write(moveTo(read(), idOf(moved), idOf(target))),
    add: (member: Member) => write([...read(), idOf(member)]),
    remove: (member: Member) => write(read().filter(id => id !== idOf(member))),
  };
}
