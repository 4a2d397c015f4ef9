/*
 * Shows the steps for planning a game night: name, games, players and place. The form lives in the
 * view model, which the steps read and change; this component adds the name it started with, in
 * order to tell whether the user has begun.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { MettingsNewContainerViewModel } from '#/ui/mettings/viewmodels/mettings_new_container_view_model';
import { NewCompetitionScreen } from '#/ui/widgets/competition/new_competition_screen';
import { gamesStep, locationStep, nameStep, playersStep } from '#/ui/widgets/competition/steps';

/** Plans a game night. Its day has been chosen before, and gives it a name. */
export function MettingsNewScreen() {
  const texts = useTexts();
  const model = useViewModel(MettingsNewContainerViewModel);
  const { name, games, location } = model;
  // State without a setter keeps the name of the first render. Comparing with the live name
  // instead would make a changed name look unchanged.
  const [givenName] = useState(name);
  // With a given name the form opens at index 1, the games, as the name step is already answered;
  // without one it opens at index 0.
  return (
    <NewCompetitionScreen
      title="new_metting"
      saveLabel="create_metting"
      model={model}
      isBegun={name !== givenName || games.length > 0 || location !== null}
      steps={[
        nameStep(texts, model),
        gamesStep(texts, model),
        playersStep(texts, model),
        locationStep(texts, model),
      ]}
      first={givenName === '' ? 0 : 1}
    />
  );
}
