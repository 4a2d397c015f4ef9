/*
 * Builds the form of a new league from shared steps in a fixed order: name, games, players,
 * location. The slider for the number of plays sits inside the name step, and each step reads and
 * changes the same model.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { NumberOfPlays } from '#/ui/leagues/number_of_plays';
import { LeaguesNewContainerViewModel } from '#/ui/leagues/viewmodels/leagues_new_container_view_model';
import { NewCompetitionScreen } from '#/ui/widgets/competition/new_competition_screen';
import { gamesStep, locationStep, nameStep, playersStep } from '#/ui/widgets/competition/steps';

/** Founds a league: who plays which games, and how often. */
export function LeaguesNewScreen() {
  const texts = useTexts();
  const model = useViewModel(LeaguesNewContainerViewModel);
  // Players do not count as a beginning, because onInit passes onPlayers to addMe, so the list can
  // fill without any input by the user.
  const { name, games, location, numberOfPlaysByGame } = model;
  return (
    <NewCompetitionScreen
      title="new_league"
      saveLabel="create_league"
      model={model}
      isBegun={name !== '' || games.length > 0 || location !== null}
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
    />
  );
}
