/*
 * Renders the rules, share and add-photo buttons of a play. Adding a photo runs in two steps: a
 * dialog asks for the source, then the camera or the image picker delivers a file that is handed
 * to `onAddImage`. A failure in the second step is logged and shown to the user.
 */
import { useApp } from '#/app/app';
import { showErrorSnackbar } from '#/app/feedback';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { LogsModule } from '#/platform/logs_module';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { RulesButton } from '#/ui/widgets/games/rules_button';
import { Icon } from '#/ui/widgets/pictures/icon';
import {
  type PictureSource,
  PlayTypeImageDialog,
} from '#/ui/widgets/pictures/picture_source_dialogs';

type Props = {
  rulesChat: RulesChatAIState | null;
  onAddImage: (photo: File) => Promise<void>;
  onShare: () => void;
};

/** The buttons beside the cover. */
export function HeaderActions({ rulesChat, onAddImage, onShare }: Props) {
  const app = useApp();
  const { navigator, platform, texts } = app;
  // Picking and `onAddImage` form one task, so `isAdding` covers both. Errors are caught inside
  // it, so a failed upload or picker does not reject the promise that `add` waits for.
  const [isAdding, add] = useBusy(async (source: PictureSource) => {
    try {
      const { mediaPicker } = platform;
      // Both pickers yield a list, of which only the first photo is used. An empty list leaves
      // `photo` undefined and nothing is added.
      const [photo] = await (source === 'CAMERA'
        ? mediaPicker.takePhoto()
        : mediaPicker.pickImages());
      if (photo) await onAddImage(photo);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      showErrorSnackbar(app, error);
    }
  });
  // The source is asked for before `add` starts, so the button is not busy while the dialog is
  // open, and closing the dialog starts nothing.
  const addPhoto = async () => {
    const source = await navigator.push(PlayTypeImageDialog);
    if (source) await add(source);
  };

  return (
    <>
      {rulesChat && <RulesButton chat={rulesChat} />}
      <IconButton color="inherit" aria-label={texts.text('share')} onClick={onShare}>
        <Icon name="share" />
      </IconButton>
      <IconButton
        color="inherit"
        aria-label={texts.text('add_photo')}
        busy={isAdding}
        onClick={addPhoto}
      >
        <Icon name="add_a_photo" />
      </IconButton>
    </>
  );
}
