import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { ResSvg } from '#/res/res_svg';
import { NoShowInfoDialogInAIPreferenceAction } from '#/store/preferences';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

type Props = {
  close: Close<boolean>;
  canContinue?: boolean;
};

/**
 * Tells that an assistant of another provider follows. Its result is true if the user continues. Callers skip
 * it once the preference `noShowInfoDialogInAI` is set. Without `canContinue` it only informs.
 */
export function AIInfoDialog({ close, canContinue = true }: Props) {
  const { store, texts } = useApp();
  const [noShow, setNoShow] = useState(false);
  const goOn = () => {
    if (noShow) store.dispatch(NoShowInfoDialogInAIPreferenceAction(true));
    return true;
  };
  return (
    <ScaffoldDialog
      close={close}
      badge={<SvgPictureView picture={ResSvg.ai} size={56} />}
      title={texts.text('important')}
      message={texts.text('preview_ai_msg')}
      actions={canContinue ? [{ text: 'ok', result: goOn }, { text: 'cancel' }] : [{ text: 'ok' }]}
    >
      {canContinue && (
        <CheckboxLabel
          label={texts.text('no_show_edit_alert')}
          value={noShow}
          onChanged={setNoShow}
        />
      )}
    </ScaffoldDialog>
  );
}
