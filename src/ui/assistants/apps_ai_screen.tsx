import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import type { AppState } from '#/store/app_state';
import css from '#/ui/assistants/apps_ai_screen.module.css';
import { getAssistants } from '#/ui/assistants/assistants';
import { AIInfoDialog } from '#/ui/widgets/dialog/ai_info_dialog';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { List, ListItemButton, ListItemText } from '#/ui/widgets/elements/list';
import { Screen } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';

const AppsAIContainerViewModel = {
  select: (state: AppState) => ({ assistants: getAssistants(state) }),
  operations: () => ({}),
};

/** The AI assistants that the server's owner offers. */
export function AppsAIScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const { assistants } = useViewModel(AppsAIContainerViewModel);
  return (
    <Screen
      title={texts.text('apps_ai')}
      actions={
        <IconButton
          color="inherit"
          aria-label={texts.text('important')}
          onClick={() => navigator.push(AIInfoDialog, { canContinue: false })}
        >
          <Icon name="info_outlined" />
        </IconButton>
      }
    >
      <List>
        {assistants.map(({ icon, title, subtitle, address }) => (
          <li key={title}>
            <ListItemButton
              onClick={() =>
                address === null
                  ? navigator.push('/rules-ai')
                  : launchUrlOrShowSnackbar(app, address)
              }
              className={css.row}
            >
              <Icon name={icon} size={32} />
              <ListItemText primary={texts.text(title)} secondary={texts.text(subtitle)} />
              {address !== null && <Icon name="open_in_new" size={20} />}
            </ListItemButton>
          </li>
        ))}
      </List>
    </Screen>
  );
}
