/*
 * Shows the score sheet and saves it into the play. The view model holds the points and is passed
 * whole to the table; the screen adds the button and closes after saving.
 */
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import { FinalScoringTable } from '#/ui/final_scoring/final_scoring_table';
import { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Screen } from '#/ui/widgets/frames/screen';
import { CreateBar } from '#/ui/widgets/wizard/create_bar';

/** The score sheet of a play, with the points of each player by category. */
export function FinalScoringScreen() {
  const texts = useTexts();
  const close = useClose();
  const model = useViewModel(FinalScoringContainerViewModel);
  // Zero counts as points, so a single 0 is enough to enable saving; a sheet with nothing but
  // nulls is not.
  const hasPoints = model.finalScorings.some(({ categories }) =>
    categories.some(({ points }) => points !== null),
  );
  // Closes only once the save is through; if it fails, the sheet stays open.
  const [isSaving, save] = useBusy(async () => {
    await model.onSaveInPlay();
    close();
  });
  return (
    <Screen
      title={texts.text('final_scoring')}
      footer={
        <CreateBar
          text={texts.text('save_results')}
          enabled={hasPoints}
          isSaving={isSaving}
          onPressed={save}
        />
      }
    >
      <FinalScoringTable {...model} />
    </Screen>
  );
}
