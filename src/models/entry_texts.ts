import {
  type CollectionStatus,
  collectionStatuses,
  type EntryPart,
  eachStatus,
} from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import type { GameRepository } from '#/models/repository/game_repository';

/** What BGG keeps of a game in a user's collection, by the names of its forms. */
export type EntryTexts = Readonly<
  Record<'comment' | 'rating' | 'wishlistpriority' | CollectionStatus, string>
>;

type Game = Pick<GameRepository, 'notes' | 'myRating' | 'wishlistpriority' | CollectionStatus>;

const namesOf: Readonly<Record<EntryPart, readonly (keyof EntryTexts)[]>> = {
  comment: ['comment'],
  rating: ['rating'],
  status: [...collectionStatuses, 'wishlistpriority'],
};

const pick = (texts: Partial<EntryTexts>, part: EntryPart): Partial<EntryTexts> =>
  Object.fromEntries(
    namesOf[part].flatMap(name => (texts[name] === undefined ? [] : [[name, texts[name]]])),
  );

export const EntryTexts = {
  of: (game: Game, part: EntryPart): Partial<EntryTexts> =>
    pick(
      {
        comment: game.notes ?? '',
        rating: String(game.myRating ?? 0),
        ...eachStatus(status => String(game[status])),
        wishlistpriority: priorityOf(game.wishlist, game.wishlistpriority),
      },
      part,
    ),

  /** "" and 0 stand for what BGG does not know: that is no reason to forget what we know. */
  ofListed: (item: ItemRef, part: EntryPart): Partial<EntryTexts> =>
    pick(
      {
        ...(item.comment && { comment: item.comment }),
        ...(item.rating && { rating: String(item.rating) }),
        ...eachStatus(status => String(Number(item[status]))),
        wishlistpriority: priorityOf(Number(item.wishlist), item.wishlistpriority),
      },
      part,
    ),

  /** The columns of the game that say it. */
  toGame: ({ comment, rating, wishlistpriority, ...statuses }: Partial<EntryTexts>) => ({
    ...(comment !== undefined && { notes: comment }),
    ...(rating !== undefined && { myRating: Number(rating) }),
    ...(statuses.wishlist === '1' && { wishlistpriority: Number(wishlistpriority) }),
    ...(Object.fromEntries(
      Object.entries(statuses).map(([status, is]) => [status, Number(is)]),
    ) as Partial<Record<CollectionStatus, number>>),
  }),
};

/** It says nothing of a game that nobody wishes for, and BGG gives one to all that lack it. */
const priorityOf = (wishlist: number, priority: number | null): string =>
  wishlist ? String(priority || 3) : '3';
