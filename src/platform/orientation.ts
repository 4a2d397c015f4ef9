export type Orientation = Readonly<{
  /** Holds the screen upright where the device lets us. */
  lockPortrait(): Promise<void>;
}>;

type LockableOrientation = ScreenOrientation & { lock?(orientation: 'portrait'): Promise<void> };

export const browserOrientation: Orientation = {
  async lockPortrait() {
    // Only installed applications may do this, and on some phones not even those.
    await (screen.orientation as LockableOrientation | undefined)
      ?.lock?.('portrait')
      .catch(() => {});
  },
};

export const memoryOrientation: Orientation = { lockPortrait: async () => {} };
