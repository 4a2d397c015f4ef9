/*
 * Builds a request text for one thread, lets the user set its length with a slider, and copies it
 * to the clipboard before the assistant is opened. The slider's state feeds the text, so the
 * preview and the copied string are the same. Only a successful copy closes the dialog with true.
 */
import { useId, useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { launchUrlOrShowSnackbar, showErrorSnackbar } from '#/app/feedback';
import { LogsModule } from '#/platform/logs_module';
import { ResSettings } from '#/res/res_settings';
import css from '#/ui/forums/forum_ai_dialog.module.css';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Slider } from '#/ui/widgets/elements/slider';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { close: Close<true>; threadId: number };

/** Words a request to sum up a thread and takes it to an assistant, where the user pastes it. */
export function ForumAIDialog({ close, threadId }: Props) {
  const app = useApp();
  const { platform, texts } = app;
  const [words, setWords] = useState(100);
  const id = useId();
  // Computed anew on each render. For thread 42 and the slider still at its start, %ID% becomes
  // "42" and %WORDS% becomes "100".
  const prompt = texts.replaceSomeText('forum_ai_prompt', {
    '%ID%': String(threadId),
    '%WORDS%': String(words),
  });
  const goToAI = async () => {
    try {
      // The copy comes first because the assistant is of no use without a text to paste. If it
      // fails, the error is logged and shown, the dialog stays open and nothing is launched.
      await platform.clipboard.copy(prompt);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      return showErrorSnackbar(app, error);
    }
    close(true);
    launchUrlOrShowSnackbar(app, ResSettings.assistant);
  };
  return (
    <ScaffoldDialog
      badge={<Icon name="forum" size={56} />}
      title={texts.text('forum_ai_title')}
      actions={[{ text: 'go_to_ai', run: goToAI }, { text: 'cancel' }]}
    >
      <Typography variant="normal" component="p">
        {texts.text('forum_ai_message')}
      </Typography>
      <Typography variant="normal" component="p" className={css.prompt}>
        {prompt}
      </Typography>
      <Typography id={id} variant="normal" component="p">
        {`${texts.text('words')} (${words})`}
      </Typography>
      <Slider
        aria-labelledby={id}
        value={words}
        min={50}
        max={300}
        step={25}
        onChanged={setWords}
      />
    </ScaffoldDialog>
  );
}
