import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import type { PlaysModel } from '#/ui/dashboard/viewmodels/plays_view_model';
import { openNewPlay } from '#/ui/plays_new/open_new_play';
import { logMettingPlay } from '#/ui/widgets/competition/metting_actions';

/** Leads to a play of the game night that is under way, or else to the form of a new play. */
export async function addPlay(app: App, model: PlaysModel): Promise<void> {
  const isWanted = stillHere(app);
  const metting = await model.getActiveMetting();
  if (!isWanted()) return;
  if (metting) await logMettingPlay(app, model, metting);
  else openNewPlay(app);
}
