import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { contrastColor, manipulateColor } from '#/extensions/color';
import css from '#/ui/widgets/decoration/bar_plays_background.module.css';

type Props = {
  plays: number;
  wins: number;
  /** The player's colour. */
  color: string;
};

/** How many of a player's plays were won. */
export const BarPlaysBackground = ({ plays, wins, color }: Props) => {
  const texts = useTexts();
  const filled = plays === 0 ? 0 : (wins * 100) / plays;
  const dark = manipulateColor(color, 0.8);
  return (
    <div
      className={clsx('normal', css.bar)}
      style={{
        color: contrastColor(color),
        background: `linear-gradient(to right, ${dark} ${filled}%, ${color} ${filled}%)`,
      }}
    >
      <span>{texts.replaceText('count_wins', '0', wins)}</span>
      <span>{texts.replaceText('count_plays', '0', plays)}</span>
    </div>
  );
};
