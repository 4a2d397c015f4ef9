import { GameTabs } from '#/models/enumerations';

/** A game that BGG does not know has only what the user keeps of it. */
const withoutBgg: readonly GameTabs[] = [
  'INFO',
  'STATS',
  'MY_IMAGES',
  'PLAYS',
  'FINAL_SCORING',
  'NOTES',
];

const ofEveryGame: readonly GameTabs[] = [
  'INFO',
  'DESCRIPTION',
  'IMAGES',
  'VIDEOS',
  'FILES',
  'FORUMS',
  'CREDITS',
  'EXPANSIONS',
  'PUBLISHERS',
  'MECHANICS',
  'FANS_ALSO_LIKE',
  'PLAYS',
];

const ofTheCollection: readonly GameTabs[] = [
  ...ofEveryGame.filter(tab => tab !== 'PLAYS'),
  'STATS',
  'MY_IMAGES',
  'PLAYS',
  'FINAL_SCORING',
  'COPIES',
  'NOTES',
];

type Game = Readonly<{ local: boolean; hasBGGId: boolean }>;

/** The sections that the user wants as tabs, in that order, and those listed under the last tab. */
export function arrangeTabs(
  order: readonly number[],
  { local, hasBGGId }: Game,
): Readonly<{ tabs: readonly GameTabs[]; more: readonly GameTabs[] }> {
  if (!hasBGGId) return { tabs: withoutBgg, more: [] };
  const suitable = local ? ofTheCollection : ofEveryGame;
  const chosen = order
    .map(index => GameTabs[index])
    .filter(tab => tab !== undefined && suitable.includes(tab)) as GameTabs[];
  return {
    tabs: [...chosen, 'MORE_TABS'],
    more: suitable.filter(tab => !chosen.includes(tab)),
  };
}
