import type { PayloadAction } from '@reduxjs/toolkit';
import type { Services } from '#/modules/services';

const running = new Map<string, number>();

/** Says that a list is on its way, until the last of several overlapping reads has ended. */
export async function whileLoading<T>(
  { store }: Pick<Services, 'store'>,
  loading: (isLoading: boolean) => PayloadAction<boolean>,
  work: () => Promise<T>,
): Promise<T> {
  const { type } = loading(true);
  const count = (change: number) => {
    const reads = (running.get(type) ?? 0) + change;
    running.set(type, reads);
    store.dispatch(loading(reads > 0));
  };
  count(1);
  try {
    return await work();
  } finally {
    count(-1);
  }
}
