import { clsx } from 'clsx';
import { type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/wizard/steps.module.css';

export type Step = Readonly<{
  title: string;
  /** The present choice. */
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
  <ol className={css.steps}>
    {steps.map((step, position) => (
      <StepView
        key={step.title}
        number={position + 1}
        step={step}
        open={position === open}
        onOpened={() => onOpened(position)}
      />
    ))}
  </ol>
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
    <li ref={view} className={css.step}>
      <h2>
        <ButtonBase
          id={id}
          aria-expanded={open}
          aria-controls={open ? `${id}-content` : undefined}
          onClick={onOpened}
          className={css.head}
        >
          <span className={clsx('normal', css.number)}>{number}</span>
          <div className="texts">
            <Typography variant="headline5" component="div">
              {title}
            </Typography>
            <Typography variant="small" component="div" className="twoLines">
              {subtitle}
            </Typography>
          </div>
          <div className={css.arrow}>
            <Icon name="expand_more" />
          </div>
        </ButtonBase>
      </h2>
      {open && (
        <section
          id={`${id}-content`}
          aria-labelledby={id}
          className={clsx(css.content, wasClosed && css.unfolds)}
        >
          {content}
        </section>
      )}
    </li>
  );
}
