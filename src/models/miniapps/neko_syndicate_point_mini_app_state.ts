import type { PlayerState } from '#/models/player_state';

export type NekoSyndicatePointMiniAppState = Readonly<{
  playId: number;
  players: readonly NekoSyndicatePointPlayerMiniAppState[];
}>;

/** One player's score sheet. */
export type NekoSyndicatePointPlayerMiniAppState = Readonly<{
  player: PlayerState;
  level1: NekoSyndicatePointLevelMiniAppState;
  level2: NekoSyndicatePointLevelMiniAppState;
  level3: NekoSyndicatePointLevelMiniAppState;
  level4: NekoSyndicatePointLevelMiniAppState;
  mission1: number;
  mission2: number;
  mission3: number;
}>;

export type NekoSyndicatePointLevelMiniAppState = Readonly<{
  byDeliver: number;
  completedCard: number;
  sushiNoDeliver: number;
  cardAnyDeliver: number;
  emptyCard: number;
}>;
