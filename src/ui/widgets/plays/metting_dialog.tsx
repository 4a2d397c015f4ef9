import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { MettingState } from '#/models/metting_state';
import { ResIcons } from '#/res/res_icons';
import { ItemDialog } from '#/ui/widgets/dialog/item_dialog';

type Props = {
  close: Close<MettingState>;
  mettings: readonly MettingState[];
  message?: string;
};

/** Chooses one of the given game nights, which is its result; null when the user cancels. */
export function MettingDialog({ close, mettings, message }: Props) {
  const texts = useTexts();
  return (
    <ItemDialog
      icon={ResIcons.metting}
      title={texts.text('mettings')}
      items={mettings}
      subtitle={metting => MettingState.getFacts(texts, metting)}
      message={message}
      emptyMessage={texts.text('no_mettings_for_play_msg')}
      onSelected={close}
    />
  );
}
