import type { CollectionStatuses } from '#/models/edit_collection';

/** One entry of a BGG user's collection. A game owned twice has two entries with one `id`. */
export type ItemRef = CollectionStatuses &
  Readonly<{
    /** The BGG id of the game. */
    id: number;
    /** The id of this entry, needed to change or delete it on BGG. */
    collid: number;
    /** "boardgame" or "boardgameexpansion". */
    type: string;
    yearPublished: number;
    name: string;
    image: string;
    thumbnail: string;
    wishlistpriority: number;
    average: number;
    rankBoardgame: number;
    /** The user's own notes. */
    comment: string;
    /** The user's own rating, 0 without one. */
    rating: number;
    /** When the entry was last changed, by BGG's own clock. */
    lastmodified: string;
  }>;
