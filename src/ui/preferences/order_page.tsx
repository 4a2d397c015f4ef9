/*
 * Puts a hint about reordering, and if wanted a reset button, above a list that the caller passes
 * as children. The reset asks for confirmation first and leaves the actual work to the caller.
 */
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import css from '#/ui/preferences/order_page.module.css';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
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
  /**
   * Without it, the page has no reset button.
   */
  onReset?: (() => void) | undefined;
  children: ReactNode;
}) {
  const { navigator, texts } = useApp();
  const reset = async () => {
    const isSure = await navigator.push(SimpleAlertDialog, {
      icon: 'restart_alt',
      title: texts.text('reset'),
      message: texts.text('reset_order_msg'),
    });
    // A dialog that ends without a truthy answer changes nothing, so the caller's onReset need not
    // ask again.
    if (isSure) onReset?.();
  };
  return (
    <Screen title={title}>
      <div className={css.hint}>
        <Typography variant="small">{texts.text('long_click_reorder')}</Typography>
        {onReset && <Button onClick={reset}>{texts.text('reset')}</Button>}
      </div>
      {children}
    </Screen>
  );
}
