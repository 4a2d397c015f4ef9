/*
 * Shows the active game night if there is one, and otherwise the last plays, with ways to log a
 * new play or to repeat one, and a notice when pending game nights can be activated. PlaysSpace
 * chooses between the two, and LastPlays asks for the same view model class itself. Both buttons
 * for a new play go through `addPlay`, which gets the model's operations.
 */
import { useApp } from '#/app/app';
import { showGenericErrorSnackbar, showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { useViewModel } from '#/app/use_view_model';
import { useWasDrawn } from '#/app/use_was_drawn';
import type { PlayState } from '#/models/play_state';
import { ActiveMetting } from '#/ui/dashboard/active_metting';
import { addPlay } from '#/ui/dashboard/add_play';
import { PlayLastItem, PlayNewItem, PlayReplayItem, Tiles } from '#/ui/dashboard/play_items';
import css from '#/ui/dashboard/plays_space.module.css';
import { PlaysViewModel } from '#/ui/dashboard/viewmodels/plays_view_model';
import { openPlay } from '#/ui/plays_show/open_play';
import { MettingDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { NotificationDashboard } from '#/ui/widgets/frames/notification_dashboard';
import { Space, Strip } from '#/ui/widgets/frames/space';

/** The last plays and the way to the next one, or the game night that is under way. */
export function PlaysSpace() {
  const { navigator, texts } = useApp();
  const { activeMetting, hasPendingMettings, getPendingMettings, activateMetting } =
    useViewModel(PlaysViewModel);
  // Takes the place of everything below, the notice about pending game nights included.
  if (activeMetting) return <ActiveMetting metting={activeMetting} />;
  // The pending game nights are asked for at the tap, so the dialog gets the list of that moment.
  // Without a choice, none is activated.
  const activate = async () => {
    const metting = await navigator.push(MettingDialog, {
      mettings: getPendingMettings(),
      message: texts.text('select_pending_metting_msg'),
    });
    if (metting) await activateMetting(metting);
  };
  return (
    <>
      <LastPlays />
      {hasPendingMettings && (
        <NotificationDashboard
          message={texts.text('pending_metting_msg')}
          buttonText={texts.text('activate')}
          onPressed={activate}
        />
      )}
    </>
  );
}

function LastPlays() {
  const app = useApp();
  const { texts } = app;
  // The rest is what `addPlay` takes as its model, so `getActiveMetting` has to stay in it: naming
  // it here would remove it from `operations`.
  const { plays, meId, isAddingPlay, ...operations } = useViewModel(PlaysViewModel);
  // The first entry is the one that the replay tile repeats. It is undefined when there are no
  // plays, and then the invitation to log one is drawn instead of the strip.
  const [lastPlay] = plays;
  // Keeps the first drawing short: of 20 plays, 3 cards come at once and all 20 after it.
  const wasDrawn = useWasDrawn();
  const open = (play: PlayState) => openPlay(app, play);
  const repeat = async (play: PlayState) => {
    const isWanted = stillHere(app);
    const copy = await operations.repeatPlay(play);
    // Undefined ends without a word, while any other empty result, such as null, shows the error.
    if (copy === undefined) return;
    if (!copy) return showGenericErrorSnackbar(app);
    showSnackbar(app, texts.text('play_saved'));
    // The message is shown in either case, but the copy is opened only if `stillHere`, asked
    // before the wait, still agrees.
    if (isWanted()) open(copy);
  };
  return (
    <Space title={texts.text('last_plays')}>
      {lastPlay ? (
        <Strip>
          <Tiles>
            <PlayNewItem isAdding={isAddingPlay} onTap={() => addPlay(app, operations)} />
            <PlayReplayItem play={lastPlay} onTap={() => repeat(lastPlay)} />
          </Tiles>
          {(wasDrawn ? plays : plays.slice(0, 3)).map(play => (
            <PlayLastItem key={play.id} play={play} meId={meId} onTap={() => open(play)} />
          ))}
        </Strip>
      ) : (
        <div className={css.nothing}>
          <Typography variant="normal">{texts.text('add_plays_for_show')}</Typography>
          <Button variant="contained" onClick={() => addPlay(app, operations)}>
            {texts.text('create_play')}
          </Button>
        </div>
      )}
    </Space>
  );
}
