import { type ComponentProps, type ReactNode, useId } from 'react';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/choices.module.css';

/** Buttons of which one or some are chosen, below the words that say what for. */
export function Choices({
  title,
  heading = 'h3',
  children,
}: {
  title?: string;
  /** On a page of its own, below no other heading, "h2". */
  heading?: 'h2' | 'h3';
  children: ReactNode;
}) {
  const id = useId();
  return (
    <div role="group" aria-labelledby={title && id}>
      {title && (
        <ChoicesHeading id={id} component={heading}>
          {title}
        </ChoicesHeading>
      )}
      <div className={css.choices}>{children}</div>
    </div>
  );
}

export const ChoicesHeading = ({
  id,
  component = 'h3',
  children,
}: {
  id: string;
  component?: 'h2' | 'h3';
  children: ReactNode;
}) => (
  <Typography id={id} variant="headline5" component={component} className={css.heading}>
    {children}
  </Typography>
);

type ChoiceProps = Pick<
  ComponentProps<typeof ActionButtonDialog>,
  'text' | 'selected' | 'onPressed'
>;

export const Choice = (props: ChoiceProps) => <ActionButtonDialog toggles {...props} />;
