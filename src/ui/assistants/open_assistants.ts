import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { getAssistants } from '#/ui/assistants/assistants';
import { AIInfoDialog } from '#/ui/widgets/dialog/late_dialogs';

export const hasAssistants = (state: AppState): boolean => getAssistants(state).length > 0;

/** Shows the assistants that there are. Until the user knows, it says first that they are of others. */
export async function openAssistants({ navigator, store }: App): Promise<void> {
  const isInformed = store.getState().preferences.noShowInfoDialogInAI;
  if (isInformed || (await navigator.push(AIInfoDialog))) void navigator.push('/apps-ai');
}
