import { type ReactNode, useId } from 'react';
import { Modal } from '#/ui/widgets/dialog/modal';
import { SheetHeader } from '#/ui/widgets/dialog/sheet_header';
import css from '#/ui/widgets/dialog/side_sheet.module.css';

type Props = {
  title: string;
  /** The theme's main colour unless given. */
  color?: string | undefined;
  /** Shown at the end of the bar, in the bar's text colour. */
  action?: ReactNode;
  /** A tap beside the sheet closes it: what was chosen there is in force already. */
  closesOnTapBeside?: boolean;
  /** Fills the sheet below its bar, as a column; a long list scrolls by itself. */
  children: ReactNode;
};

/**
 * The frame of dialogs that slide in from the right: pickers with long lists, and editors that need
 * height. A tap beside it does nothing unless asked for, since it would throw away what has been
 * chosen so far.
 */
export function SideSheet({ title, color, action, closesOnTapBeside = false, children }: Props) {
  const titleId = useId();
  return (
    <Modal place="right" titleId={titleId} closesOnTapBeside={closesOnTapBeside}>
      <SheetHeader atTop id={titleId} title={title} color={color} action={action} />
      <div className={css.content}>{children}</div>
    </Modal>
  );
}
