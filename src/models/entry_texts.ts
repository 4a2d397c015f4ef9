import {
  type CollectionStatus,
  collectionStatuses,
  type EntryPart,
  eachStatus,
  entryParts,
} from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import type { GameRepository } from '#/models/repository/game_repository';

/** An entry of a BGG collection, by the names of BGG's forms. */
export type EntryTexts = Readonly<
  Record<'comment' | 'rating' | 'wishlistpriority' | CollectionStatus, string>
>;

type Game = Pick<GameRepository, 'notes' | 'myRating' | 'wishlistpriority' | CollectionStatus>;

const namesOf: Readonly<Record<EntryPart, readonly (keyof EntryTexts)[]>> = {
  comment: ['comment'],
  rating: ['rating'],
  status: [...collectionStatuses, 'wishlistpriority'],
};

/** Of an entry that BGG has just added. */
const blank: EntryTexts = {
  comment: '',
  rating: '0',
  ...eachStatus(() => '0'),
  wishlistpriority: '3',
};

export const EntryTexts = {
  blank,

  of: (game: Game): EntryTexts => ({
    comment: game.notes ?? '',
    rating: String(game.myRating ?? 0),
    ...eachStatus(status => String(game[status])),
    wishlistpriority: priorityOf(game.wishlist, game.wishlistpriority),
  }),

  ofListed: (item: ItemRef): EntryTexts =>
    EntryTexts.of({
      ...eachStatus(status => Number(item[status])),
      notes: item.comment,
      myRating: item.rating,
      wishlistpriority: item.wishlistpriority,
    }),

  pick: (texts: Partial<EntryTexts>, parts: readonly EntryPart[]): Partial<EntryTexts> =>
    Object.fromEntries(parts.flatMap(part => namesOf[part].map(name => [name, texts[name]]))),

  /** The parts in which something was said of the game. */
  saidParts: (texts: EntryTexts): readonly EntryPart[] =>
    entryParts.filter(part => namesOf[part].some(name => texts[name] !== blank[name])),

  /** The columns of the game that say it. */
  toGame: ({ comment, rating, wishlistpriority, ...statuses }: EntryTexts) => ({
    notes: comment,
    myRating: Number(rating),
    ...(statuses.wishlist === '1' && { wishlistpriority: Number(wishlistpriority) }),
    ...eachStatus(status => Number(statuses[status])),
  }),
};

/** The priority has no meaning without a wish, and BGG gives one to all entries that lack it. */
const priorityOf = (wishlist: number, priority: number | null): string =>
  wishlist ? String(priority || 3) : '3';
