/*
 * Sets two players side by side for the statistics. select turns the flat counters of the
 * dashboard's collection into a pair of rivals, main player first, and setUser writes the choice
 * of a player back as a preference.
 */
import type { App } from '#/app/app';
import { updateColletions } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import {
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
} from '#/store/preferences';

/**
 * The position is the side: 0 dispatches the first action and 1 the second, matching the order of
 * the rivals pair. Swapping the entries would change the wrong player.
 */
const choose = [
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
] as const;

/** What the player's statistics say, and how many plays they leave out. */
export type Rival = Readonly<{ player: PlayerState; plays: number; wins: number; leftOut: number }>;

export const StatsPlayersViewModel = {
  /** Both players, or null while there are not two or nothing was played. */
  select({ dashboard: { collection } }: AppState): { rivals: readonly [Rival, Rival] | null } {
    const { countPlays, mainPlayer, secondaryPlayer } = collection;
    // Past this line both players exist and at least one play was counted, though a single
    // player's own count can still be 0.
    if (countPlays === 0 || !mainPlayer || !secondaryPlayer) return { rivals: null };
    const first = {
      player: mainPlayer,
      plays: collection.countMainPlayerPlays,
      wins: collection.countMainPlayerWinPlays,
      leftOut: collection.countMainPlayerLeftOut,
    };
    const second = {
      player: secondaryPlayer,
      plays: collection.countSecondaryPlayerPlays,
      wins: collection.countSecondaryPlayerWinPlays,
      leftOut: collection.countSecondaryPlayerLeftOut,
    };
    return { rivals: [first, second] };
  },

  reads: [updateColletions],

  operations: ({ store }: App) => ({
    // Takes a whole player but passes on just the id.
    setUser: (side: 0 | 1, { id }: PlayerState) => store.dispatch(choose[side](id)),
  }),
};
