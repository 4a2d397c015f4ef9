import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import css from '#/ui/preferences/order_page.module.css';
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
      <div className={css.hint}>
        <Typography variant="small">{texts.text('long_click_reorder')}</Typography>
        {onReset && <Button onClick={onReset}>{texts.text('reset')}</Button>}
      </div>
      {children}
    </Screen>
  );
}
