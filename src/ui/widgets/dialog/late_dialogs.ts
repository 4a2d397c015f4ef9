import type { App } from '#/app/app';
import { loadLater } from '#/app/load_later';

/** The dialogs that open from the first screen, which does not wait for them. */

export const AIInfoDialog = loadLater(() =>
  import('#/ui/widgets/dialog/ai_info_dialog').then(file => file.AIInfoDialog),
);
export const DownloadingBGGDialog = loadLater(() =>
  import('#/ui/widgets/dialog/downloading_bgg_dialog').then(file => file.DownloadingBGGDialog),
);
export const GamesDialog = loadLater(() =>
  import('#/ui/widgets/games/games_dialog').then(file => file.GamesDialog),
);
export const MettingDialog = loadLater(() =>
  import('#/ui/widgets/plays/metting_dialog').then(file => file.MettingDialog),
);
export const NewVersionDialog = loadLater(() =>
  import('#/ui/widgets/dialog/new_version_dialog').then(file => file.NewVersionDialog),
);
export const PlayersDialog = loadLater(() =>
  import('#/ui/widgets/players/players_dialog').then(file => file.PlayersDialog),
);
export const SelectListDialog = loadLater(() =>
  import('#/ui/widgets/dialog/select_list_dialog').then(file => file.SelectListDialog),
);
export const ShareImagePlayerDialog = loadLater(() =>
  import('#/ui/widgets/pictures/share_image_player_dialog').then(
    file => file.ShareImagePlayerDialog,
  ),
);
export const SimpleAlertDialog = loadLater(() =>
  import('#/ui/widgets/dialog/simple_alert_dialog').then(file => file.SimpleAlertDialog),
);

export async function openLoadBGGDialog(app: App): Promise<void> {
  // The imported name hides the outer one within this body, so the call below reaches the real
  // function and not this one again.
  const { openLoadBGGDialog } = await import('#/ui/widgets/dialog/load_bgg_dialog');
  await openLoadBGGDialog(app);
}
