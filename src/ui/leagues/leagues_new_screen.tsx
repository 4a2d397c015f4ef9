import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { NumberOfPlays } from '#/ui/leagues/number_of_plays';
import { LeaguesNewContainerViewModel } from '#/ui/leagues/viewmodels/leagues_new_container_view_model';
import { gamesStep, locationStep, nameStep, playersStep } from '#/ui/widgets/competition/steps';
import { missingHint } from '#/ui/widgets/wizard/missing_hint';
import { Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Founds a league: who plays which games, and how often. */
export function LeaguesNewScreen() {
  const { navigator, texts } = useApp();
  const model = useViewModel(LeaguesNewContainerViewModel);
  const { name, games, location, players, numberOfPlaysByGame, onInit } = model;
  const [open, setOpen] = useState(0);
  useEffect(() => void onInit(), [onInit]);
  return (
    <WizardScreen
      title={texts.text('new_league')}
      isBegun={
        name !== '' || games.length > 0 || players.some(({ me }) => !me) || location !== null
      }
      saveLabel="create_league"
      canSave={model.canSave}
      isSaving={model.isAddingPlay}
      save={model.save}
      onSaved={() => navigator.pop()}
      hint={missingHint(texts, {
        name_challenge: name.trim() === '',
        games: games.length === 0,
        players: players.length === 0,
      })}
    >
      <Steps
        steps={[
          nameStep(
            texts,
            model,
            <NumberOfPlays value={numberOfPlaysByGame} onChanged={model.onNumberOfPlays} />,
          ),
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
