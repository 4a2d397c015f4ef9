/*
 * Describes the figures of the dashboard as one read-only record and supplies the values it starts
 * with.
 */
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
  /**
   * Can be null, so check it before use; the counts are plain numbers even then.
   */
  mainPlayer: PlayerState | null;
  countMainPlayerPlays: number;
  countMainPlayerWinPlays: number;
  countMainPlayerLeftOut: number;
  secondaryPlayer: PlayerState | null;
  countSecondaryPlayerPlays: number;
  countSecondaryPlayerWinPlays: number;
  countSecondaryPlayerLeftOut: number;
}>;

/**
 * Shares its name with the type, so one import serves both.
 */
export const CollectionState = {
  // Each call returns a new object with all counts at 0 and neither player set.
  init: (): CollectionState => ({
    countGames: 0,
    countOwnedGames: 0,
    countPrevOwnedGames: 0,
    countForTradeGames: 0,
    conuntWantGames: 0,
    countWantToPlayGames: 0,
    countWantToBuyGames: 0,
    countWishlistGames: 0,
    countPreOrderedGames: 0,
    countPlays: 0,
    mainPlayer: null,
    countMainPlayerPlays: 0,
    countMainPlayerWinPlays: 0,
    countMainPlayerLeftOut: 0,
    secondaryPlayer: null,
    countSecondaryPlayerPlays: 0,
    countSecondaryPlayerWinPlays: 0,
    countSecondaryPlayerLeftOut: 0,
  }),
};
