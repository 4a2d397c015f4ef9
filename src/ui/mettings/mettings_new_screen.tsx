import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { MettingsNewContainerViewModel } from '#/ui/mettings/viewmodels/mettings_new_container_view_model';
import { gamesStep, locationStep, nameStep, playersStep } from '#/ui/widgets/competition/steps';
import { missingHint } from '#/ui/widgets/wizard/missing_hint';
import { Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Plans a game night. Its day has been chosen before, and gives it a name. */
export function MettingsNewScreen() {
  const { navigator, texts } = useApp();
  const model = useViewModel(MettingsNewContainerViewModel);
  const { name, games, location, players, onInit } = model;
  const [givenName] = useState(name);
  const [open, setOpen] = useState(name === '' ? 0 : 1);
  useEffect(() => void onInit(), [onInit]);
  return (
    <WizardScreen
      title={texts.text('new_metting')}
      isBegun={
        name !== givenName || games.length > 0 || players.some(({ me }) => !me) || location !== null
      }
      saveLabel="create_metting"
      canSave={model.canSave}
      isSaving={model.isAddingPlay}
      save={model.save}
      onSaved={() => navigator.pop()}
      hint={missingHint(texts, {
        name_challenge: name.trim() === '',
        players: players.length === 0,
      })}
    >
      <Steps
        steps={[
          nameStep(texts, model),
          gamesStep(texts, model),
          playersStep(texts, model),
          locationStep(texts, model),
        ]}
        open={open}
        onOpened={setOpen}
      />
    </WizardScreen>
  );
}
