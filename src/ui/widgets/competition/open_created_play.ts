import type { App } from '#/app/app';
import { showGenericErrorSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import type { PlayState } from '#/models/play_state';

/** Opens the play that a tap creates, for its scores. `create` gives undefined to a second tap. */
export async function openCreatedPlay(
  app: App,
  create: () => Promise<PlayState | null | undefined>,
): Promise<void> {
  const isWanted = stillHere(app);
  const play = await create();
  if (play === undefined) return;
  if (!play) showGenericErrorSnackbar(app);
  else if (isWanted()) void app.navigator.push('/play', play);
}
