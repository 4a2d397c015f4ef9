import type { UnknownAction } from 'redux';
import { latest } from '#/lists/latest';
import type { Services } from '#/modules/services';

/** Reads something and shows what `action` makes of it. */
export async function reload<T>(
  { store }: Pick<Services, 'store'>,
  read: () => Promise<T>,
  action: (answer: T) => UnknownAction,
): Promise<T> {
  const show = latest(store);
  const answer = await read();
  show(action(answer));
  return answer;
}
