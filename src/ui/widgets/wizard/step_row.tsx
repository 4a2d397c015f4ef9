import type { ReactNode } from 'react';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { twoLines } from '#/ui/widgets/texts/two_lines';

type Props = {
  leading: ReactNode;
  title: string;
  subtitle?: string;
  selected?: boolean;
  /** What a tick means, for those who do not see the picture. */
  description?: string;
  /** Without it the row is only to be read. */
  onTap?: () => void;
};

/** One of the things that have been chosen, or can be, which a tap ticks. */
export function StepRow({ leading, title, subtitle, selected, description, onTap }: Props) {
  const content = (
    <>
      {leading}
      <Box sx={{ minWidth: 0 }}>
        <Typography variant="headline5" component="div" noWrap>
          {title}
        </Typography>
        {subtitle && (
          <Typography variant="small" component="div" sx={twoLines}>
            {subtitle}
          </Typography>
        )}
      </Box>
    </>
  );
  const look = { display: 'flex', alignItems: 'center', gap: 2, width: '100%', minHeight: 60 };
  if (!onTap) return <Box sx={look}>{content}</Box>;
  return (
    <ButtonBase
      role="checkbox"
      aria-checked={selected}
      aria-description={description}
      onClick={onTap}
      sx={{
        ...look,
        justifyContent: 'start',
        textAlign: 'left',
        borderRadius: 2,
      }}
    >
      {content}
    </ButtonBase>
  );
}
