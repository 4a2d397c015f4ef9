import { useTexts } from '#/app/app';
import type { CalculateWinner } from '#/models/enumerations';
import { InfoRow } from '#/ui/widgets/inputs/info_row';

type Props = {
  calculateWinner: CalculateWinner;
  onChanged: (calculateWinner: CalculateWinner) => Promise<unknown>;
};

/** Whether the highest or the lowest score wins the game. A tap turns it. */
export function ScoreRule({ calculateWinner, onChanged }: Props) {
  const texts = useTexts();
  const highest = calculateWinner === 'HIGHER_SCORES';
  return (
    <InfoRow
      icon="score"
      openIcon="swap_horiz"
      onTap={save => save(onChanged(highest ? 'LOWER_SCORES' : 'HIGHER_SCORES'))}
    >
      {texts.text(highest ? 'higher_scores' : 'lower_scores')}
    </InfoRow>
  );
}
