import { useEffect } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { FinalScoringTable } from '#/ui/final_scoring/final_scoring_table';
import { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { Screen } from '#/ui/widgets/screen';

/** What everybody gets points for at the end of a game, and what it comes to. */
export function FinalScoringScreen() {
  const texts = useTexts();
  const model = useViewModel(FinalScoringContainerViewModel);
  const { finalScorings, onLoad } = model;
  useEffect(() => void onLoad(), [onLoad]);
  return (
    <Screen title={texts.text('final_scoring')}>
      {finalScorings.length > 0 && <FinalScoringTable {...model} />}
    </Screen>
  );
}
