import { IconButton } from '@mui/material';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { PlaysActionsViewModel } from '#/ui/plays/viewmodels/plays_actions_view_model';
import { Icon } from '#/ui/widgets/icon';

/** What can be done with the plays shown. */
export function PlaysActions() {
  const texts = useTexts();
  const { playsListLayout, changePlaysListLayout } = useViewModel(PlaysActionsViewModel);
  const isCalendar = playsListLayout === 'CALENDAR';
  return (
    <IconButton
      color="inherit"
      size="large"
      aria-label={texts.text(isCalendar ? 'show_as_list' : 'show_as_calendar')}
      onClick={changePlaysListLayout}
    >
      <Icon name={isCalendar ? 'format_list_bulleted' : 'calendar_month'} />
    </IconButton>
  );
}
