/** One player's score sheet. */
export type NekoSyndicatePointPlayerMiniAppState = Readonly<{
  /** Of the player's result in the play: the anonymous player may have several. */
  resultId: number;
  level1: NekoSyndicatePointLevelMiniAppState;
  level2: NekoSyndicatePointLevelMiniAppState;
  level3: NekoSyndicatePointLevelMiniAppState;
  level4: NekoSyndicatePointLevelMiniAppState;
  mission1: number;
  mission2: number;
  mission3: number;
}>;

export type NekoSyndicateLevel = 'level1' | 'level2' | 'level3' | 'level4';
export type NekoSyndicateMission = 'mission1' | 'mission2' | 'mission3';

export type NekoSyndicatePointLevelMiniAppState = Readonly<{
  byDeliver: number;
  completedCard: number;
  sushiNoDeliver: number;
  cardAnyDeliver: number;
  emptyCard: number;
}>;

const emptyLevel: NekoSyndicatePointLevelMiniAppState = {
  byDeliver: 0,
  completedCard: 0,
  sushiNoDeliver: 0,
  cardAnyDeliver: 0,
  emptyCard: 0,
};

export const NekoSyndicatePointLevelMiniAppState = {
  /** The value of one card of the level, before the level's weight. */
  value: (level: NekoSyndicatePointLevelMiniAppState): number =>
    level.byDeliver +
    level.completedCard -
    2 * (level.sushiNoDeliver + level.cardAnyDeliver + level.emptyCard),
};

export const NekoSyndicatePointPlayerMiniAppState = {
  init: (resultId: number): NekoSyndicatePointPlayerMiniAppState => ({
    resultId,
    level1: emptyLevel,
    level2: emptyLevel,
    level3: emptyLevel,
    level4: emptyLevel,
    mission1: 0,
    mission2: 0,
    mission3: 0,
  }),

  /** The first level counts four times, the last one once. */
  total(sheet: NekoSyndicatePointPlayerMiniAppState): number {
    const { value } = NekoSyndicatePointLevelMiniAppState;
    return (
      4 * value(sheet.level1) +
      3 * value(sheet.level2) +
      2 * value(sheet.level3) +
      value(sheet.level4) +
      sheet.mission1 +
      sheet.mission2 +
      sheet.mission3
    );
  },
};
