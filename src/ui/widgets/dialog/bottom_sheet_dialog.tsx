import { type PointerEvent, type ReactNode, useId, useRef, useState } from 'react';
import { useClose } from '#/app/entry';
import css from '#/ui/widgets/dialog/bottom_sheet_dialog.module.css';
import { Modal } from '#/ui/widgets/dialog/modal';
import { SheetHeader } from '#/ui/widgets/dialog/sheet_header';

/** How far the bar has to be pulled down to close the sheet, in pixels. */
const closingPull = 70;

/** The frame of dialogs that the thumb works on: they rise from the bottom and are as high as needed. */
export function BottomSheetDialog({ title, children }: { title: string; children: ReactNode }) {
  const close = useClose();
  const titleId = useId();
  const { pull, pullHandlers } = usePull(() => close());
  return (
    <Modal place="bottom" titleId={titleId} style={{ translate: `0 ${pull}px` }}>
      <div {...pullHandlers} className={css.bar}>
        <SheetHeader id={titleId} title={title} />
      </div>
      <div className={css.content}>{children}</div>
    </Modal>
  );
}

/** Only the bar can be pulled: a quick tap on a key may well slide down a little. */
function usePull(close: () => void) {
  const [pull, setPull] = useState(0);
  const start = useRef<number | null>(null);
  const distance = (event: PointerEvent) =>
    start.current === null ? 0 : Math.max(0, event.clientY - start.current);
  const end = (event: PointerEvent) => {
    if (distance(event) > closingPull) close();
    else setPull(0);
    start.current = null;
  };
  const pullHandlers = {
    onPointerDown: (event: PointerEvent) => {
      start.current = event.clientY;
    },
    onPointerMove: (event: PointerEvent) => setPull(distance(event)),
    onPointerUp: end,
    onPointerCancel: end,
  };
  return { pull, pullHandlers };
}
