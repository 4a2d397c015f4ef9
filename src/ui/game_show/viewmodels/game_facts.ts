import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import { type CollectionStatuses, collectionStatuses } from '#/models/edit_collection';

type Statuses = CollectionStatuses & Readonly<{ wishlistpriority: number | null }>;

/** In which ways a game, or one copy of it, belongs to the collection. */
export function getStatusText(texts: BoardGamesLocalizations, entry: Statuses): string {
  const priority = ([1, 2, 3, 4, 5] as const).find(each => each === entry.wishlistpriority);
  const names = collectionStatuses
    .filter(status => entry[status])
    .map(status =>
      status === 'wishlist' && priority
        ? `${texts.text(status)} (${texts.text(`wishlist_priority_${priority}`)})`
        : texts.text(status),
    );
  return names.join(', ') || texts.text('in_collection');
}

const weightClasses = [
  [4.2, 'heavy'],
  [3.4, 'medium_heavy'],
  [2.6, 'medium'],
  [1.8, 'medium_light'],
] as const satisfies readonly (readonly [from: number, name: TextKey])[];

/** BGG rates from 1 to 5 how hard a game is. */
export const getWeightClass = (weight: number): TextKey =>
  weightClasses.find(([from]) => weight >= from)?.[1] ?? 'light';
