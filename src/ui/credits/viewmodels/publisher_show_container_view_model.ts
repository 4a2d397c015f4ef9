/*
 * Feeds the page of a publisher from the currentPublisher part of the store. The favourite read
 * and the operations share one selector, and each gets its own action to put the result in the
 * store.
 */
import type { App } from '#/app/app';
import { linkedThings } from '#/models/bgg_board_game/board_game_links';
import type { AppState } from '#/store/app_state';
import { LoadPublisherFavoriteAction, LoadPublisherGamesAction } from '#/store/current_publisher';
import { creditOperations, readFavorite } from '#/ui/credits/viewmodels/credit_page';

/**
 * Falsy while no publisher is loaded. The type is a constant here, as the store holds none for
 * publishers to read.
 */
const shown = ({ currentPublisher: { publisher } }: AppState) =>
  publisher && {
    ...publisher,
    type: 'PUBLISHER' as const,
    links: linkedThings(publisher.links),
  };

/** The page of a publisher. */
export const PublisherShowContainerViewModel = {
  select: ({ currentPublisher }: AppState) => currentPublisher,
  reads: [readFavorite(shown, LoadPublisherFavoriteAction)],
  operations: (app: App) => creditOperations(app, shown, LoadPublisherGamesAction),
};
