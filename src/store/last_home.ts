import type { AppState } from '#/store/app_state';

/** What the home page shows. It offers to begin a game night that is not over. */
type Home = Pick<AppState, 'dashboard' | 'me' | 'mettings'>;

/** Whatever this code becomes has another address: no version has to understand what another wrote. */
const writer = import.meta.url;

/**
 * The home page as it was last seen. The next start shows it at once, while the log is still being
 * opened; what has changed since is then read like any other change.
 */
export const LastHome = {
  toJson: ({ dashboard, me, mettings }: Home): string =>
    JSON.stringify({
      writer,
      dashboard,
      me,
      mettings: mettings.mettings.filter(({ finished }) => !finished),
    }),

  /** null when it cannot be shown. `current` has the settings of the user. */
  fromJson(json: string, current: Home): Home | null {
    try {
      const { dashboard, me, mettings, writer: itsWriter } = JSON.parse(json);
      if (itsWriter !== writer) return null;
      return { dashboard, me, mettings: { ...current.mettings, mettings } };
    } catch {
      return null;
    }
  },
};
