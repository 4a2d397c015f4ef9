/*
 * Shows the current period on a button and hands a newly chosen one to the parent. It keeps no
 * period of its own: the label is made from `range`, so it follows a choice when the parent passes
 * the new range back in.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import type { PlayRangeState } from '#/models/play_range_state';
import { ResData } from '#/res/res_data';
import { readable } from '#/res/res_theme';
import { PlayRangeDialog } from '#/ui/widgets/calendar/play_range_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/statistics/period_button.module.css';

type Props = {
  range: PlayRangeState;
  color: string;
  onChanged: (range: PlayRangeState) => void;
};

/** Says which period the figures of a page are about, and lets the user choose another one. */
export function PeriodButton({ range, color, onChanged }: Props) {
  const { navigator, texts } = useApp();
  const theme = useTheme();
  const choose = async () => {
    const chosen = await navigator.push(PlayRangeDialog, { range, color });
    // A dialog that ends without a range reports nothing, and the period of the page stays as it
    // is.
    if (chosen) onChanged(chosen);
  };
  return (
    <Button
      onClick={choose}
      startIcon={<Icon name="date_range" size={18} />}
      endIcon={<Icon name="arrow_drop_down" size={18} />}
      className={css.period}
      style={{ color: readable(theme, color) }}
    >
      {texts.withValue('range', ResData.getPlayRangeLabel(texts, range))}
    </Button>
  );
}
