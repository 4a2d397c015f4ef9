import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { StoredGame } from '#/models/game_state';
import css from '#/ui/campaigns/campaigns_new_screen.module.css';
import { CampaignsNewContainerViewModel } from '#/ui/campaigns/viewmodels/campaigns_new_container_view_model';
import { nameStep, playersStep } from '#/ui/widgets/competition/steps';
import { Stack } from '#/ui/widgets/elements/box';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { missingHint } from '#/ui/widgets/wizard/missing_hint';
import { StepButton } from '#/ui/widgets/wizard/step_button';
import { Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Begins a campaign: one game that the same people play over many evenings. */
export function CampaignsNewScreen() {
  const { navigator, texts } = useApp();
  const model = useViewModel(CampaignsNewContainerViewModel);
  const { name, game, players, onInit } = model;
  // The game gives the campaign its name.
  const [open, setOpen] = useState(1);
  useEffect(() => void onInit(), [onInit]);
  return (
    <WizardScreen
      title={texts.text('new_campaign')}
      isBegun={name !== '' || game !== null || players.some(({ me }) => !me)}
      saveLabel="create_campaign"
      canSave={model.canSave}
      isSaving={model.isAddingPlay}
      save={model.save}
      onSaved={() => navigator.pop()}
      hint={missingHint(texts, {
        name_challenge: name.trim() === '',
        game: game === null,
        players: players.length === 0,
      })}
    >
      <Steps
        steps={[
          nameStep(texts, model),
          {
            title: texts.text('game'),
            subtitle: game ? noInfoIfIsEmpty(texts, game.name) : texts.text('no_selected'),
            content: <GameStep game={game} onGame={model.onGame} />,
          },
          playersStep(texts, model),
        ]}
        open={open}
        onOpened={setOpen}
      />
    </WizardScreen>
  );
}

type GameStepProps = { game: StoredGame | null; onGame: (game: StoredGame) => void };

function GameStep({ game, onGame }: GameStepProps) {
  const { navigator, texts } = useApp();
  const choose = async () => {
    const chosen = await navigator.push(GamesDialog, {
      searchInBGG: true,
      showOwnedInSubGames: true,
      topMessageOnSubGames: texts.text('owned_games_only'),
    });
    if (chosen) onGame(chosen);
  };
  return (
    <Stack spacing={2}>
      {game && (
        <div className={css.grid}>
          <BoardGameImage game={game} size={170} />
        </div>
      )}
      <StepButton filled={!game} text={texts.text('select_game')} onPressed={choose} />
    </Stack>
  );
}
