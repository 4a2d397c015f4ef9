/*
 * Draws the two buttons above the plays: one shares a picture of the games played, the other
 * switches between list and calendar. Both work through PlaysActionsViewModel.
 */
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { PlaysActionsViewModel } from '#/ui/plays/viewmodels/plays_actions_view_model';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Icon } from '#/ui/widgets/pictures/icon';
import { ShareImagePlayerDialog } from '#/ui/widgets/pictures/share_image_player_dialog';

export function PlaysActions() {
  const { texts } = useApp();
  const { playsListLayout, changePlaysListLayout } = useViewModel(PlaysActionsViewModel);
  // Label and icon name the layout that a tap leads to, so the calendar shows the icon of the
  // list.
  const isCalendar = playsListLayout === 'CALENDAR';
  return (
    <>
      <Share />
      <IconButton
        color="inherit"
        aria-label={texts.text(isCalendar ? 'show_as_list' : 'show_as_calendar')}
        onClick={changePlaysListLayout}
      >
        <Icon name={isCalendar ? 'format_list_bulleted' : 'calendar_month'} />
      </IconButton>
    </>
  );
}

function Share() {
  const app = useApp();
  const { navigator, texts } = app;
  const { getPlaysToShare } = useViewModel(PlaysActionsViewModel);
  // The push is not awaited, so the button is busy only while the plays are gathered, not for as
  // long as the dialog is open. Null means that there is nothing to share, and a short message
  // says so.
  const [isCounting, share] = useBusy(async () => {
    const plays = await getPlaysToShare();
    if (plays) navigator.push(ShareImagePlayerDialog, plays);
    else showSnackbar(app, texts.text('plays_empty'));
  });
  return (
    <IconButton color="inherit" aria-label={texts.text('share')} busy={isCounting} onClick={share}>
      <Icon name="share" />
    </IconButton>
  );
}
