type StorageEstimate = Readonly<{ usedBytes: number; availableBytes: number }>;

/** How safely and how much the browser keeps for us. */
export type PersistentStorage = Readonly<{
  /** Asks the browser never to clear our data by itself when the device runs short of space. */
  ask(): Promise<boolean>;
  /** Whether the browser keeps the data for good: it has agreed to that, or the application is installed. */
  isSafe(): Promise<boolean>;
  estimate(): Promise<StorageEstimate>;
}>;

export const browserPersistentStorage: PersistentStorage = {
  ask: async () => (await navigator.storage.persisted()) || (await navigator.storage.persist()),

  isSafe: async () =>
    matchMedia('(display-mode: standalone)').matches || (await navigator.storage.persisted()),

  async estimate() {
    const { usage = 0, quota = 0 } = await navigator.storage.estimate();
    return { usedBytes: usage, availableBytes: Math.max(0, quota - usage) };
  },
};

export const memoryPersistentStorage: PersistentStorage = {
  ask: async () => true,
  isSafe: async () => true,
  estimate: async () => ({ usedBytes: 0, availableBytes: 1_000_000_000 }),
};
