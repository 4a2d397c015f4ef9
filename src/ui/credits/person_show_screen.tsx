/*
 * Joins the view model of a designer or an artist to the shared credit page, and draws nothing
 * without a person.
 */
import { useViewModel } from '#/app/use_view_model';
import { CreditPage } from '#/ui/credits/credit_page';
import { PersonShowContainerViewModel } from '#/ui/credits/viewmodels/person_show_container_view_model';

/** The page of a designer or an artist. */
export function PersonShowScreen() {
  const { person, ...model } = useViewModel(PersonShowContainerViewModel);
  return person && <CreditPage credit={person} icon="person" {...model} />;
}
