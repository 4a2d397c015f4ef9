import { useEffect, useState } from 'react';
import { useApp, useToday } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LogsModule } from '#/platform/logs_module';
import { PromptBar } from '#/ui/dashboard/prompt_bar';
import { type PlaysToShare, SharePromptsViewModel } from '#/ui/dashboard/viewmodels/share_prompts';
import { ShareImagePlayerDialog } from '#/ui/widgets/dialog/late_dialogs';

/**
 * Offers a picture of the games of a period that has just ended. It appears after the home page, so its place
 * is below the scrolling content, where it moves nothing.
 */
export function SharePrompt() {
  const { navigator, texts } = useApp();
  const today = useToday();
  const { me, lastShareGamesDate, lastShareWeekendGamesDate, load } =
    useViewModel(SharePromptsViewModel);
  const [prompts, setPrompts] = useState<readonly PlaysToShare[]>([]);
  useEffect(() => {
    let isWanted = true;
    load().then(found => isWanted && setPrompts(found), LogsModule.logErrorToDataBase);
    return () => {
      isWanted = false;
    };
  }, [load, today, me, lastShareGamesDate, lastShareWeekendGamesDate]);
  // One at a time: the weekend's is gone tomorrow, that of the month can wait.
  const prompt = prompts.at(-1);
  if (!prompt) return null;
  const { message, hide, ...shared } = prompt;
  return (
    <PromptBar
      message={message}
      action={texts.text('share')}
      onAction={() => navigator.push(ShareImagePlayerDialog, shared)}
      onClose={hide}
    />
  );
}
