/*
 * Draws a button that opens the rules chat. Unless the preference says that the information on AI
 * is no longer wanted, a dialog comes first, and the chat starts only if that is confirmed.
 */
import { useApp } from '#/app/app';
import { launchRulesOrShowSnackbar } from '#/app/feedback';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { ResSvg } from '#/res/res_svg';
import { AIInfoDialog } from '#/ui/widgets/dialog/ai_info_dialog';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/** Leads to where questions about a game's rules are answered. */
export function RulesButton({ chat }: { chat: RulesChatAIState }) {
  const app = useApp();
  const { navigator, store, texts } = app;
  const ask = async () => {
    // Read at the tap and not while rendering, so a preference that has changed since counts.
    const isInformed = store.getState().preferences.noShowInfoDialogInAI;
    if (isInformed || (await navigator.push(AIInfoDialog))) {
      await launchRulesOrShowSnackbar(app, chat);
    }
  };
  return (
    <IconButton color="inherit" aria-label={texts.text('ask_rules')} onClick={ask}>
      <SvgPictureView picture={ResSvg.ai} size={24} />
    </IconButton>
  );
}
