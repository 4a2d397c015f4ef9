import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Screen } from '#/ui/widgets/frames/screen';

/** The frame of the pages on which the user puts something into order. */
export function OrderPage({
  title,
  onReset,
  children,
}: {
  title: string;
  onReset?: (() => void) | undefined;
  children: ReactNode;
}) {
  const texts = useTexts();
  return (
    <Screen title={title}>
      <Box
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          alignItems: 'center',
          gap: 1,
          minHeight: 64,
          pl: 2,
          pr: 1,
        }}
      >
        <Typography variant="small" sx={{ flex: '1 1 9rem' }}>
          {texts.text('long_click_reorder')}
        </Typography>
        {onReset && <Button onClick={onReset}>{texts.text('reset')}</Button>}
      </Box>
      {children}
    </Screen>
  );
}
