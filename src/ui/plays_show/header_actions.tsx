import { CircularProgress, IconButton } from '@mui/material';
import { useState } from 'react';
import { useApp } from '#/app/app';
import { launchRulesOrShowSnackbar, showGenericErrorSnackbar } from '#/app/feedback';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { LogsModule } from '#/platform/logs_module';
import { ResSvg } from '#/res/res_svg';
import { AIInfoDialog } from '#/ui/widgets/dialog/ai_info_dialog';
import {
  type PictureSource,
  PlayTypeImageDialog,
} from '#/ui/widgets/dialog/picture_source_dialogs';
import { Icon } from '#/ui/widgets/icon';
import { SvgPictureView } from '#/ui/widgets/svg_picture';

type Props = {
  rulesChat: RulesChatAIState | null;
  onAddImage: (photo: File) => Promise<void>;
};

/** The buttons beside the cover. */
export function HeaderActions({ rulesChat, onAddImage }: Props) {
  const app = useApp();
  const { navigator, platform, store, texts } = app;
  const [isAdding, setAdding] = useState(false);

  const addPhoto = async () => {
    const source = await navigator.push<PictureSource>(<PlayTypeImageDialog />);
    if (!source) return;
    setAdding(true);
    try {
      const { mediaPicker } = platform;
      const [photo] = await (source === 'CAMERA'
        ? mediaPicker.takePhoto()
        : mediaPicker.pickImages());
      if (photo) await onAddImage(photo);
      else showGenericErrorSnackbar(app);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      showGenericErrorSnackbar(app);
    } finally {
      setAdding(false);
    }
  };

  const askAboutRules = async (chat: RulesChatAIState) => {
    const isInformed = store.getState().preferences.noShowInfoDialogInAI;
    if (isInformed || (await navigator.push(<AIInfoDialog />))) {
      await launchRulesOrShowSnackbar(app, chat);
    }
  };

  return (
    <>
      {rulesChat && (
        <IconButton
          color="inherit"
          size="large"
          aria-label={texts.text('ask_rules')}
          onClick={() => askAboutRules(rulesChat)}
        >
          <SvgPictureView picture={ResSvg.ai} size={24} />
        </IconButton>
      )}
      <IconButton
        color="inherit"
        size="large"
        aria-label={texts.text('add_photo')}
        aria-busy={isAdding}
        onClick={() => !isAdding && addPhoto()}
      >
        {isAdding ? <CircularProgress size={24} color="inherit" /> : <Icon name="add_a_photo" />}
      </IconButton>
    </>
  );
}
