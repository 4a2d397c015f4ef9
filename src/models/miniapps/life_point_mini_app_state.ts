import type { PlayerState } from '#/models/player_state';

export type LifePointMiniAppState = Readonly<{
  /** null when the tool is used outside a play. */
  playId: number | null;
  players: readonly LifePointPlayerMiniAppState[];
  showLifeSecondary: boolean;
  /** The players and their starting points have been chosen. */
  configured: boolean;
}>;

export type LifePointPlayerMiniAppState = Readonly<{
  player: PlayerState;
  lifeHero: number;
  lifeSecondary: number;
}>;
