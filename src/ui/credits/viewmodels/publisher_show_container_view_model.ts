import type { App } from '#/app/app';
import { PublisherLinksState } from '#/models/publisher_state';
import type { AppState } from '#/store/app_state';
import { LoadPublisherFavoriteAction, LoadPublisherGamesAction } from '#/store/current_publisher';
import { creditOperations, readFavorite } from '#/ui/credits/viewmodels/credit_page';

const shown = ({ currentPublisher: { publisher } }: AppState) =>
  publisher && {
    ...publisher,
    type: 'PUBLISHER' as const,
    links: PublisherLinksState.all(publisher.links),
  };

/** The page of a publisher. */
export const PublisherShowContainerViewModel = {
  select: ({ currentPublisher }: AppState) => currentPublisher,
  reads: [readFavorite(shown, LoadPublisherFavoriteAction)],
  operations: (app: App) => creditOperations(app, shown, LoadPublisherGamesAction),
};
