/*
 * Lays out toggle buttons as a wrapping group that assistive technology announces under its
 * heading. The heading and the group are tied together by a generated id.
 */
import { Box, Typography } from '@mui/material';
import { type ComponentProps, type ReactNode, useId } from 'react';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';

/** Buttons of which one or some are chosen, below the words that say what for. */
export function Choices({ title, children }: { title?: string; children: ReactNode }) {
  const id = useId();
  // Without a title no heading is drawn, so the group must not point to the id either.
  return (
    <Box role="group" aria-labelledby={title && id}>
      {title && <ChoicesHeading id={id}>{title}</ChoicesHeading>}
      <Box sx={{ display: 'flex', flexWrap: 'wrap', gap: '12px 8px' }}>{children}</Box>
    </Box>
  );
}

export const ChoicesHeading = ({ id, children }: { id: string; children: ReactNode }) => (
  <Typography id={id} variant="headline5" component="h3" sx={{ m: 0, mb: 1 }}>
    {children}
  </Typography>
);

type ChoiceProps = Pick<
  ComponentProps<typeof ActionButtonDialog>,
  'text' | 'selected' | 'onPressed'
>;

/**
 * The picked props leave out toggles, so callers cannot turn it off.
 */
export const Choice = (props: ChoiceProps) => <ActionButtonDialog toggles {...props} />;
