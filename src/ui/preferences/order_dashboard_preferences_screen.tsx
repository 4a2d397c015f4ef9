import { Button, IconButton } from '@mui/material';
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { getIcon, getSubtitle, getTitle } from '#/extensions/dashboard_spaces';
import { DashboardSpaces } from '#/models/enumerations';
import { spaces } from '#/ui/dashboard/spaces';
import { OrderPage } from '#/ui/preferences/order_page';
import { PreferenceItem } from '#/ui/preferences/preference_items';
import { OrderDashboardViewModel } from '#/ui/preferences/viewmodels/order_dashboard_view_model';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';
import { SortableList } from '#/ui/widgets/sortable_list';

/** With less there would be no dashboard. */
const fewest = 2;

/** Which spaces the dashboard shows, and in which order. */
export function OrderDashboardPreferencesScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const { order, move, add, remove, reset } = useViewModel(OrderDashboardViewModel);
  const shown = order.filter(space => spaces[space]);

  const removeOne = (space: DashboardSpaces) => {
    if (shown.length > fewest) remove(space);
    else showSnackbar(app, texts.text('minimun_sections_msg'), { error: true });
  };
  const choose = async () => {
    const others = DashboardSpaces.filter(space => spaces[space] && !order.includes(space));
    if (others.length === 0) return showSnackbar(app, texts.text('empty_sections_msg'));
    const space = await navigator.push<DashboardSpaces>(<AddDashboardDialog choices={others} />);
    if (space) add(space);
  };

  const items = shown.map(space => ({
    id: space,
    icon: <Icon name={getIcon(space)} size={30} />,
    title: getTitle(texts, space),
    subtitle: getSubtitle(texts, space),
    action: (
      <IconButton
        aria-label={`${texts.text('delete')}: ${getTitle(texts, space)}`}
        onClick={() => removeOne(space)}
        sx={{ width: 48, height: 48, mr: -2 }}
      >
        <Icon name="delete_outlined" />
      </IconButton>
    ),
  }));
  return (
    <OrderPage title={texts.text('order_dashboard')} onReset={reset}>
      <SortableList items={items} onMoved={move} />
      <Button
        onClick={choose}
        startIcon={<Icon name="add" />}
        sx={{ display: 'flex', mx: 'auto', my: 2, minHeight: 48 }}
      >
        {texts.text('add')}
      </Button>
    </OrderPage>
  );
}

/** Its result is the chosen space. */
function AddDashboardDialog({ choices }: { choices: readonly DashboardSpaces[] }) {
  const { texts } = useApp();
  const close = useClose<DashboardSpaces>();
  return (
    <ScaffoldDialog
      label={texts.text('add')}
      badge={<Icon name="add" size={60} />}
      actions={[{ text: 'cancel' }]}
    >
      <ul style={{ listStyle: 'none', margin: 0, padding: 0 }}>
        {choices.map(space => (
          <PreferenceItem
            key={space}
            icon={getIcon(space)}
            title={getTitle(texts, space)}
            subtitle={getSubtitle(texts, space)}
            onPressed={() => close(space)}
          />
        ))}
      </ul>
    </ScaffoldDialog>
  );
}
