/*
 * Shows the dashboard's spaces in two lists, the chosen ones in the user's order and the rest. The
 * view model holds only the order; the rest is worked out here, and the remaining operations go on
 * to ChooseAndOrder.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getIcon, getSubtitle, getTitle } from '#/extensions/dashboard_spaces';
import { DashboardSpaces } from '#/models/enumerations';
import { ChooseAndOrder } from '#/ui/preferences/choose_and_order';
import { OrderDashboardViewModel } from '#/ui/preferences/viewmodels/order_dashboard_view_model';

/** Which spaces the dashboard shows, and in which order. */
export function OrderDashboardPreferencesScreen() {
  const texts = useTexts();
  const { order, ...operations } = useViewModel(OrderDashboardViewModel);
  const describe = (space: DashboardSpaces) => ({
    id: space,
    icon: getIcon(space),
    title: getTitle(texts, space),
    subtitle: getSubtitle(texts, space),
  });
  // Filtering the enumeration keeps its own order for the spaces left out, whatever the order of
  // the chosen ones.
  return (
    <ChooseAndOrder
      title={texts.text('order_dashboard')}
      chosen={order.map(describe)}
      others={DashboardSpaces.filter(space => !order.includes(space)).map(describe)}
      {...operations}
    />
  );
}
