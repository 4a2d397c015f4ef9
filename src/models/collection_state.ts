import type { PlayerState } from '#/models/player_state';

/** The numbers of the dashboard. */
export type CollectionState = Readonly<{
  countGames: number;
  countOwnedGames: number;
  countPrevOwnedGames: number;
  countForTradeGames: number;
  conuntWantGames: number;
  countWantToPlayGames: number;
  countWantToBuyGames: number;
  countWishlistGames: number;
  countPreOrderedGames: number;
  countPlays: number;
  mainPlayer: PlayerState | null;
  countMainPlayerPlays: number;
  countMainPlayerWinPlays: number;
  secondaryPlayer: PlayerState | null;
  countSecondaryPlayerPlays: number;
  countSecondaryPlayerWinPlays: number;
}>;
