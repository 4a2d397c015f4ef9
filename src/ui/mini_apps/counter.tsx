import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { toBeautifulString } from '#/extensions/int';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/mini_apps/counter.module.css';
import { TapArea } from '#/ui/mini_apps/tap_area';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

const steps = [1, 5, 10] as const;
export type Step = (typeof steps)[number];

/** How much a tap adds or takes away. */
export function StepChoice({ step, onChanged }: { step: Step; onChanged: (step: Step) => void }) {
  const texts = useTexts();
  return (
    <div role="group" aria-label={texts.text('step_size')} className={css.steps}>
      {steps.map(value => (
        <ButtonBase
          key={value}
          aria-pressed={value === step}
          onClick={() => onChanged(value)}
          className={clsx('extrabig', css.step)}
        >
          {value}
        </ButtonBase>
      ))}
    </div>
  );
}

type Props = {
  /** Names the player and the counter. */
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
  const shown = toBeautifulString(texts, value);
  const sign = (icon: IconName, name: string, amount: number) => (
    <TapArea
      label={`${label}: ${name}${step}`}
      onTap={() => onChanged(amount)}
      className={css.sign}
    >
      <Icon name={icon} size={36} />
      {step}
    </TapArea>
  );
  return (
    <div role="group" aria-label={label} className={css.counter}>
      {sign('remove', '−', -step)}
      <div className={css.middle}>
        {heading}
        <div
          role="status"
          className={css.value}
          style={{ fontSize: `min(62cqh, ${74 / Math.max(2, shown.length)}cqw)` }}
        >
          {shown}
        </div>
      </div>
      {sign('add', '+', step)}
    </div>
  );
}
