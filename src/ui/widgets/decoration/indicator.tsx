import css from '#/ui/widgets/decoration/indicator.module.css';
import { Typography } from '#/ui/widgets/elements/typography';

/** An entry of a chart's legend. */
export const Indicator = ({ color, text }: { color: string; text: string }) => (
  <div className={css.indicator}>
    <div className={css.color} style={{ backgroundColor: color }} />
    <Typography variant="normal">{text}</Typography>
  </div>
);
