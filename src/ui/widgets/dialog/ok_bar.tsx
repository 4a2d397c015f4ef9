import { useTexts } from '#/app/app';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import css from '#/ui/widgets/dialog/sheet.module.css';

type Props = {
  /** Something new is being stored: it belongs to what has been chosen. */
  isAdding?: boolean;
  onPressed: () => void;
};

/** Ends a sheet in which several things are chosen. On a low screen it stands in the sheet's bar. */
export const OkBar = ({ isAdding = false, onPressed }: Props) => (
  <div className={css.ok}>
    <ActionButtonDialog
      selected
      enabled={!isAdding}
      text={useTexts().text('ok')}
      onPressed={onPressed}
    />
  </div>
);
