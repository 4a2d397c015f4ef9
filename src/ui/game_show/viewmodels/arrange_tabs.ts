import { GameTabs } from '#/models/enumerations';
import type { InfoPublisher } from '#/models/info_publisher';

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

type Game = Readonly<{ local: boolean; hasBGGId: boolean; publisher: InfoPublisher | null }>;

/** The sections that the user wants as tabs, in that order, and those listed under the last tab. */
export function arrangeTabs(
  order: readonly number[],
  { local, hasBGGId, publisher }: Game,
): Readonly<{ tabs: readonly GameTabs[]; more: readonly GameTabs[] }> {
  if (!hasBGGId) return { tabs: withoutBgg, more: [] };
  const suitable = local ? ofTheCollection : ofEveryGame;
  const chosen = order
    .map(index => GameTabs[index])
    .filter(tab => tab !== undefined && suitable.includes(tab)) as GameTabs[];
  const tabs: readonly GameTabs[] = [...chosen, 'MORE_TABS'];
  return {
    tabs: publisher ? tabs.toSpliced(1, 0, 'INFO_PUBLISHER') : tabs,
    more: suitable.filter(tab => !chosen.includes(tab)),
  };
}
