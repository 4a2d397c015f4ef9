/*
 * Shows the main sections as one sortable list, although the view model keeps them in two parts,
 * the bar and the rest. Moves and resets go back to the view model.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getTitle } from '#/extensions/boardgame_tab';
import { OrderPage } from '#/ui/preferences/order_page';
import { OrderSectionsViewModel } from '#/ui/preferences/viewmodels/order_sections_view_model';
import { SortableList } from '#/ui/widgets/lists/sortable_list';
import { IconSection } from '#/ui/widgets/pictures/icon_section';

/** The first sections stand in the bar at the bottom of the main screen. */
export function OrderSectionsPreferencesScreen() {
  const texts = useTexts();
  const { inBar, inMore, move, reset } = useViewModel(OrderSectionsViewModel);
  // The bar's sections come first: with two in the bar and one in the rest, rows one and two carry
  // the main menu subtitle and row three an empty one.
  const items = [...inBar, ...inMore].map(tab => ({
    id: tab,
    icon: <IconSection tab={tab} size={28} />,
    title: getTitle(texts, tab),
    subtitle: inBar.includes(tab) ? texts.text('main_menu') : '',
  }));
  return (
    <OrderPage title={texts.text('order_sections')} onReset={reset}>
      <SortableList items={items} onMoved={move} />
    </OrderPage>
  );
}
