/*
 * Lays out pairs of label and value as a description list, in the order in which the caller gives
 * them.
 */
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/statistics/figures.module.css';

/**
 * Each label is also the React key of its pair, so labels must differ within one list.
 */
type Props = { figures: readonly (readonly [label: string, value: string | number])[] };

/** A few numbers side by side, each above the word for it. */
export const Figures = ({ figures }: Props) => (
  <dl className={css.figures}>
    {figures.map(([label, value]) => (
      <div key={label}>
        <Typography variant="small" component="dt" noWrap className={css.label}>
          {label}
        </Typography>
        <Typography variant="extrabig" component="dd" noWrap className={css.number}>
          {value}
        </Typography>
      </div>
    ))}
  </dl>
);
