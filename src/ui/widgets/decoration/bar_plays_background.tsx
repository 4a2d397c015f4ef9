import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { groundOfText, lightened, manipulateColor } from '#/extensions/color';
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
  const { backgroundColor: ground, color: front } = groundOfText(color);
  // The letters run across both parts, so the other one is further from their colour than the ground.
  const [won, others] =
    front === '#ffffff'
      ? [manipulateColor(ground, 0.8), ground]
      : [ground, lightened(ground, 0.35)];
  return (
    <div
      className={clsx('normal', css.bar)}
      style={{
        color: front,
        background: `linear-gradient(to right, ${won} ${filled}%, ${others} ${filled}%)`,
      }}
    >
      <span>{texts.replaceText('count_wins', '0', wins)}</span>
      <span>{texts.replaceText('count_plays', '0', plays)}</span>
    </div>
  );
};
