import type { AppState } from '#/store/app_state';

/** What the home page shows. */
type Home = Pick<AppState, 'dashboard' | 'me'>;

/** Whatever this code becomes has another address: no version has to understand what another wrote. */
const writer = import.meta.url;

/**
 * The home page as it was last seen. The next start shows it at once, while the log is still being
 * opened; what has changed since is then read like any other change.
 */
export const LastHome = {
  toJson: ({ dashboard, me }: Home): string => JSON.stringify({ writer, dashboard, me }),

  /** null when it cannot be shown. */
  fromJson(json: string): Home | null {
    try {
      const saved = JSON.parse(json);
      return saved.writer === writer ? { dashboard: saved.dashboard, me: saved.me } : null;
    } catch {
      return null;
    }
  },
};
