import type { App } from '#/app/app';
import { updateColletions } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import {
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
} from '#/store/preferences';

const choose = [
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
] as const;

export type Rival = Readonly<{ player: PlayerState; plays: number; wins: number }>;

const rival = (player: PlayerState | null, plays: number, wins: number): Rival | null =>
  player && { player, plays, wins };

export const StatsPlayersViewModel = {
  /** Both players, or null while there are not two or nothing was played. */
  select({ dashboard: { collection } }: AppState): { rivals: readonly [Rival, Rival] | null } {
    const first = rival(
      collection.mainPlayer,
      collection.countMainPlayerPlays,
      collection.countMainPlayerWinPlays,
    );
    const second = rival(
      collection.secondaryPlayer,
      collection.countSecondaryPlayerPlays,
      collection.countSecondaryPlayerWinPlays,
    );
    return { rivals: collection.countPlays > 0 && first && second ? [first, second] : null };
  },

  reads: [updateColletions],

  operations: ({ store }: App) => ({
    setUser: (side: 0 | 1, { id }: PlayerState) => store.dispatch(choose[side](id)),
  }),
};
