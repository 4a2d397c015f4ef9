import { useTexts } from '#/app/app';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Box } from '#/ui/widgets/elements/box';

type Props = {
  /** Something new is being stored: it belongs to what has been chosen. */
  isAdding?: boolean;
  onPressed: () => void;
};

/** Ends a sheet in which several things are chosen. */
export const OkBar = ({ isAdding = false, onPressed }: Props) => (
  <Box sx={{ display: 'grid', p: 1 }}>
    <ActionButtonDialog
      selected
      enabled={!isAdding}
      text={useTexts().text('ok')}
      onPressed={onPressed}
    />
  </Box>
);
