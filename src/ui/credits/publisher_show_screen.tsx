/*
 * Joins the view model of a publisher to the shared credit page, with a book as icon, and draws
 * nothing without a publisher.
 */
import { useViewModel } from '#/app/use_view_model';
import { CreditPage } from '#/ui/credits/credit_page';
import { PublisherShowContainerViewModel } from '#/ui/credits/viewmodels/publisher_show_container_view_model';

/** The page of a publisher. */
export function PublisherShowScreen() {
  const { publisher, ...model } = useViewModel(PublisherShowContainerViewModel);
  return publisher && <CreditPage credit={publisher} icon="book" {...model} />;
}
