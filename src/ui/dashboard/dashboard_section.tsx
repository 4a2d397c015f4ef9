/*
 * Joins the page of the dashboard and a settings button into one object, so that both can be
 * handed on together without being drawn here.
 */
import { useApp } from '#/app/app';
import { DashboardContainer } from '#/ui/dashboard/dashboard_container';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

function OpenSettings() {
  const { navigator, texts } = useApp();
  return (
    <IconButton
      color="inherit"
      aria-label={texts.text('settings')}
      onClick={() => navigator.push('/preferences')}
    >
      <Icon name="settings" />
    </IconButton>
  );
}

export const DashboardSection = { View: DashboardContainer, Actions: OpenSettings };
