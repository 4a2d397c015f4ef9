import type { SearchGameType } from '#/models/enumerations';

/** In which ways a game can belong to a collection, by the names that BGG gives them. */
export const collectionStatuses = [
  'own',
  'prevowned',
  'fortrade',
  'want',
  'wanttoplay',
  'wanttobuy',
  'wishlist',
  'preordered',
] as const;

export type CollectionStatus = (typeof collectionStatuses)[number];
export type CollectionStatuses = Readonly<Record<CollectionStatus, boolean>>;

/** Something for each status. */
export const eachStatus = <Value>(
  value: (status: CollectionStatus) => Value,
): Record<CollectionStatus, Value> =>
  Object.fromEntries(collectionStatuses.map(status => [status, value(status)])) as Record<
    CollectionStatus,
    Value
  >;

export const typeOfStatus = (status: CollectionStatus): SearchGameType =>
  status.toUpperCase() as Uppercase<CollectionStatus>;

/** The statuses of a game while they are being edited. */
export type EditCollection = CollectionStatuses & Readonly<{ wishlistpriority: number }>;

/** For a game of which nothing was said yet. */
export const noStatus: EditCollection = { ...eachStatus(() => false), wishlistpriority: 3 };

/** The parts of an entry in a BGG collection. Each is changed by a form of its own. */
export const entryParts = ['comment', 'rating', 'status'] as const;
export type EntryPart = (typeof entryParts)[number];
