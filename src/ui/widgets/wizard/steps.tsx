import { type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

export type Step = Readonly<{
  title: string;
  /** What has been chosen so far. */
  subtitle: string;
  content: ReactNode;
}>;

type Props = {
  steps: readonly Step[];
  /** The position of the step that shows its content. */
  open: number;
  onOpened: (position: number) => void;
};

/** A form in numbered steps. They can be taken in any order, and left out. */
export const Steps = ({ steps, open, onOpened }: Props) => (
  <Box component="ol" sx={{ m: 0, p: 0, listStyle: 'none' }}>
    {steps.map((step, position) => (
      <StepView
        key={step.title}
        number={position + 1}
        step={step}
        open={position === open}
        onOpened={() => onOpened(position)}
      />
    ))}
  </Box>
);

type StepProps = { number: number; step: Step; open: boolean; onOpened: () => void };

function StepView({ number, step: { title, subtitle, content }, open, onOpened }: StepProps) {
  const id = useId();
  const view = useRef<HTMLLIElement>(null);
  /** The one that is open from the start comes with its page. */
  const [wasClosed, setWasClosed] = useState(!open);
  if (!open && !wasClosed) setWasClosed(true);
  useEffect(() => {
    // The step above may have been long and has closed now.
    if (open && wasClosed) view.current?.scrollIntoView({ block: 'nearest' });
  }, [open, wasClosed]);
  return (
    <Box component="li" ref={view} sx={{ borderBottom: 1, borderColor: 'divider' }}>
      <Box component="h2" sx={{ m: 0 }}>
        <ButtonBase
          id={id}
          aria-expanded={open}
          aria-controls={open ? `${id}-content` : undefined}
          onClick={onOpened}
          sx={{
            width: '100%',
            minHeight: 64,
            px: 2,
            gap: 2,
            justifyContent: 'start',
            textAlign: 'left',
          }}
        >
          <StepNumber number={number} open={open} />
          <Box sx={{ flex: 1, minWidth: 0 }}>
            <Typography variant="headline5" component="div">
              {title}
            </Typography>
            <Typography variant="small" component="div" noWrap>
              {subtitle}
            </Typography>
          </Box>
          <Box
            sx={{
              display: 'grid',
              rotate: open ? '180deg' : '0deg',
              transition: 'rotate 150ms',
              '@media (prefers-reduced-motion: reduce)': { transition: 'none' },
            }}
          >
            <Icon name="expand_more" />
          </Box>
        </ButtonBase>
      </Box>
      {open && (
        <Box
          id={`${id}-content`}
          component="section"
          aria-labelledby={id}
          sx={{ px: 2, pt: 0.5, pb: 2, ...(wasClosed && unfolding) }}
        >
          {content}
        </Box>
      )}
    </Box>
  );
}

/** Its height does not grow: the whole form would be laid out anew for every picture of that. */
const unfolding = {
  '@media (prefers-reduced-motion: no-preference)': { animation: 'unfold 150ms ease-out' },
  '@keyframes unfold': { from: { opacity: 0, transform: 'translateY(-12px)' } },
} as const;

const StepNumber = ({ number, open }: { number: number; open: boolean }) => (
  <Box
    component="span"
    sx={{
      display: 'grid',
      placeItems: 'center',
      flexShrink: 0,
      width: 32,
      height: 32,
      borderRadius: '50%',
      typography: 'normal',
      fontWeight: 700,
      bgcolor: theme => (open ? readable(theme, theme.palette.primary.main) : 'action.selected'),
      color: open ? 'background.default' : 'text.primary',
    }}
  >
    {number}
  </Box>
);
