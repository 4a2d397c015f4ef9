import { dequal } from 'dequal';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext } from '#/app/entry';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/**
 * Asks before the user goes back from a page or dialog with unsaved input. Before a reload, the browser asks.
 * Closing with a result, or replacing the page, asks nothing.
 * @param comesBack The input is there again after a reload.
 */
export function useAskBeforeLeaving(wouldLose: boolean, comesBack = false): void {
  const { navigator, platform, texts } = useApp();
  const id = useContext(EntryIdContext);
  const ask = useEffectEvent(async () => {
    const leaves = await navigator.push(SimpleAlertDialog, {
      icon: 'edit',
      title: texts.text('leave_title'),
      message: texts.text('leave_msg'),
      okLabel: 'leave',
    });
    return leaves ?? false;
  });
  useEffect(
    () => (wouldLose ? navigator.guard(id, () => ask()) : undefined),
    [navigator, id, wouldLose],
  );
  useEffect(
    () => (wouldLose && !comesBack ? platform.page.askBeforeClosing() : undefined),
    [platform, wouldLose, comesBack],
  );
}

/** The same for a value that is edited in a dialog, if it differs from the first one. */
export function useAskBeforeLosing(edited: unknown): void {
  const [before] = useState(edited);
  useAskBeforeLeaving(!dequal(edited, before));
}
