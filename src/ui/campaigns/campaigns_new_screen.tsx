import { useApp, useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { StoredGame } from '#/models/game_state';
import css from '#/ui/campaigns/campaigns_new_screen.module.css';
import { CampaignsNewContainerViewModel } from '#/ui/campaigns/viewmodels/campaigns_new_container_view_model';
import { NewCompetitionScreen } from '#/ui/widgets/competition/new_competition_screen';
import { nameStep, playersStep } from '#/ui/widgets/competition/steps';
import { Stack } from '#/ui/widgets/elements/box';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { StepButton } from '#/ui/widgets/wizard/step_button';

/** Begins a campaign: one game that the same people play over many evenings. */
export function CampaignsNewScreen() {
  const texts = useTexts();
  const model = useViewModel(CampaignsNewContainerViewModel);
  const { name, game } = model;
  return (
    <NewCompetitionScreen
      title="new_campaign"
      saveLabel="create_campaign"
      model={model}
      isBegun={name !== '' || game !== null}
      steps={[
        nameStep(texts, model),
        {
          title: texts.text('game'),
          subtitle: game ? noInfoIfIsEmpty(texts, game.name) : texts.text('no_selected'),
          content: <GameStep game={game} onGame={model.onGame} />,
        },
        playersStep(texts, model),
      ]}
      // The game gives the campaign its name.
      first={1}
    />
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
        <div className={css.cover}>
          <BoardGameImage game={game} size={170} />
        </div>
      )}
      <StepButton filled={!game} text={texts.text('select_game')} onPressed={choose} />
    </Stack>
  );
}
