/*
 * Keeps the life points of a group of players, first chosen, then given their starting points,
 * then counted. Choosing, configuring and undoing each replace the whole state through restore,
 * while counting sends just a position and an amount. The id of the play is stored with the
 * points, and select uses it to tell whether they belong to what is open now.
 */
import type { App } from '#/app/app';
import { updateMe } from '#/lists/players';
import type { LifePointMiniAppState } from '#/models/miniapps/life_point_mini_app_state';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import {
  LoadHeroLifePointMiniAppAction,
  LoadPlayersLifePointMiniAppAction,
  LoadSecondaryLifePointMiniAppAction,
} from '#/store/mini_apps';
import { readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

export type LifeStart = Readonly<{ showLifeSecondary: boolean; main: number; secondary: number }>;

/**
 * The life points of the open play or, opened from the list of tools, of people at the table. Life points of
 * another play stay until the user begins to count here.
 */
export const LifePointsViewModel = {
  // Without an open play the id to match is null, so points that were counted outside a play show
  // up there and nowhere else. Points of another play are hidden as null but not deleted.
  select({ miniApps, currentPlay: { play }, me }: AppState) {
    const { lifePointMiniApp: life } = miniApps;
    return {
      playPlayers: play?.players.map(({ player }) => player) ?? [],
      me,
      life: life && life.playId === (play?.id ?? null) ? life : null,
    };
  },

  reads: [readShownPlay, updateMe],

  operations({ store }: App) {
    const restore = (life: LifePointMiniAppState) =>
      void store.dispatch(LoadPlayersLifePointMiniAppAction(life));
    return {
      // Replaces what was counted before, even for another play. The play's id is read from the
      // store at the time of the call, so that select recognises the new points as its own. They
      // stay unconfigured, at 0, until onConfigure sets the start.
      onSelectPlayers: (players: readonly PlayerState[]) =>
        restore({
          playId: store.getState().currentPlay.play?.id ?? null,
          players: players.map(player => ({ player, lifeHero: 0, lifeSecondary: 0 })),
          showLifeSecondary: false,
          configured: false,
        }),

      /** Everybody starts with as many points. */
      onConfigure: (
        life: LifePointMiniAppState,
        { showLifeSecondary, main, secondary }: LifeStart,
      ) =>
        restore({
          ...life,
          players: life.players.map(({ player }) => ({
            player,
            lifeHero: main,
            lifeSecondary: secondary,
          })),
          showLifeSecondary,
          configured: true,
        }),

      // The position is the only thing that names the player here, so it has to come from the same
      // order as the players in the state.
      onChangeMainLife: (position: number, amount: number) =>
        void store.dispatch(LoadHeroLifePointMiniAppAction({ position, amount })),
      onChangeSecondaryLife: (position: number, amount: number) =>
        void store.dispatch(LoadSecondaryLifePointMiniAppAction({ position, amount })),

      /** Everything as it was then. */
      restore,
    };
  },
};
