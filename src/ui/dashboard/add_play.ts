import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import type { PlaysModel } from '#/ui/dashboard/viewmodels/plays_view_model';
import { logMettingPlay } from '#/ui/widgets/competition/metting_actions';
import { openNewPlay, resumeNewPlay } from '#/ui/widgets/plays/open_new_play';

/** Leads to a play of the game night that is under way, or else to the form of a new play. */
export async function addPlay(app: App, model: PlaysModel): Promise<void> {
  const isWanted = stillHere(app);
  const metting = await model.getActiveMetting();
  if (!isWanted()) return;
  if (!metting) await openNewPlay(app);
  else if (!(await resumeNewPlay(app)) && isWanted()) await logMettingPlay(app, model, metting);
}
