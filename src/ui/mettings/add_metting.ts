import type { App } from '#/app/app';
import { MettingState } from '#/models/metting_state';
import { DayDialog } from '#/ui/widgets/calendar/day_dialog';

/** Asks for the day first: it gives the game night its name. */
export async function addMetting({ navigator, texts }: App): Promise<void> {
  const day = await navigator.push(DayDialog, { title: texts.text('select_initial_date_metting') });
  if (!day) return;
  const name = MettingState.getUsualName(texts, day);
  void navigator.push('/new-metting', { initialDate: day, name });
}
