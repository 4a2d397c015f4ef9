import { clsx } from 'clsx';
import { type ReactNode, type Ref, useId } from 'react';
import css from '#/ui/widgets/frames/space.module.css';

/** A part of the dashboard under its heading, which may have a button at its end. */
export function Space({
  title,
  action,
  children,
}: {
  title: string;
  action?: ReactNode;
  children: ReactNode;
}) {
  const id = useId();
  return (
    <section aria-labelledby={id}>
      <div className={css.head}>
        <h2 id={id} className={clsx('dashboardTitle oneLine', css.title)}>
          {title}
        </h2>
        {action}
      </div>
      {children}
    </section>
  );
}

/** A row of cards in a space; what does not fit is a swipe away. */
export const Strip = ({ ref, children }: { ref?: Ref<HTMLDivElement>; children: ReactNode }) => (
  <div ref={ref} className={css.strip}>
    {children}
  </div>
);
