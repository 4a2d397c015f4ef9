import type { ComponentProps } from 'react';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/labeled_field.module.css';
import { ValueField } from '#/ui/widgets/inputs/value_field';

/** A field of a form, below the words that say what to write into it. */
export const LabeledField = (props: ComponentProps<typeof ValueField>) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the field in it is one
  <label className={css.field}>
    <Typography variant="normal" component="span" noWrap className={css.label}>
      {props.label}
    </Typography>
    <ValueField {...props} />
  </label>
);
