import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { toBeautifulString } from '#/extensions/int';
import type { IconName } from '#/res/res_icons';
import { TapArea } from '#/ui/mini_apps/tap_area';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

const steps = [1, 5, 10] as const;
export type Step = (typeof steps)[number];

/** How much a tap adds or takes away. */
export function StepChoice({ step, onChanged }: { step: Step; onChanged: (step: Step) => void }) {
  const texts = useTexts();
  return (
    <Box
      role="group"
      aria-label={texts.text('step_size')}
      sx={{ display: 'flex', justifyContent: 'center', gap: 2, py: 0.5 }}
    >
      {steps.map(value => (
        <ButtonBase
          key={value}
          aria-pressed={value === step}
          onClick={() => onChanged(value)}
          sx={{
            width: 64,
            height: 48,
            borderRadius: 6,
            typography: 'extrabig',
            ...(value === step && { bgcolor: 'primary.main', color: 'primary.contrastText' }),
          }}
        >
          {value}
        </ButtonBase>
      ))}
    </Box>
  );
}

type Props = {
  /** Whose counter it is, and which. */
  label: string;
  heading: ReactNode;
  value: number;
  step: Step;
  onChanged: (amount: number) => void;
};

/**
 * A number to be read from the other end of the table, between two buttons that nobody misses. It
 * fills its place and takes the colour of the text around it.
 */
export function Counter({ label, heading, value, step, onChanged }: Props) {
  const texts = useTexts();
  const shown = toBeautifulString(texts, value).replace('-', '−');
  const sign = (icon: IconName, name: string, amount: number) => (
    <TapArea
      label={`${label}: ${name}${step}`}
      onTap={() => onChanged(amount)}
      sx={{ flexDirection: 'column', bgcolor: 'rgb(0 0 0 / 0.15)' }}
    >
      <Icon name={icon} size={36} />
      <Box component="span" sx={{ fontSize: 20, fontWeight: 700, lineHeight: 1 }}>
        {step}
      </Box>
    </TapArea>
  );
  return (
    <Box
      role="group"
      aria-label={label}
      sx={{
        containerType: 'size',
        height: '100%',
        display: 'grid',
        gridTemplateColumns: '24% 1fr 24%',
      }}
    >
      {sign('remove', '−', -step)}
      <Box
        sx={{
          minWidth: 0,
          display: 'flex',
          flexDirection: 'column',
          alignItems: 'center',
          justifyContent: 'center',
        }}
      >
        {heading}
        <Box
          role="status"
          sx={{
            fontWeight: 700,
            lineHeight: 1,
            fontVariantNumeric: 'tabular-nums',
            whiteSpace: 'nowrap',
            // As large as the place allows, and long numbers smaller.
            fontSize: `min(62cqh, ${74 / Math.max(2, shown.length)}cqw)`,
          }}
        >
          {shown}
        </Box>
      </Box>
      {sign('add', '+', step)}
    </Box>
  );
}
