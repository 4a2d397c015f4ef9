import type { ComponentProps } from 'react';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { ValueField } from '#/ui/widgets/inputs/value_field';

/** A field of a form, below the words that say what to write into it. */
export const LabeledField = (props: ComponentProps<typeof ValueField>) => (
  <Box component="label" sx={{ display: 'block' }}>
    <Typography variant="normal" component="span" noWrap sx={{ display: 'block', mb: 0.5 }}>
      {props.label}
    </Typography>
    <ValueField {...props} />
  </Box>
);
