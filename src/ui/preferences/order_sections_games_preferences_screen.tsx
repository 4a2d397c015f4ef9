import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getIcon, getTitle } from '#/extensions/game_tabs';
import { GameTabs } from '#/models/enumerations';
import { gameSections } from '#/ui/game_show/sections';
import { ChooseAndOrder } from '#/ui/preferences/choose_and_order';
import { OrderSectionsGamesViewModel } from '#/ui/preferences/viewmodels/order_sections_games_view_model';

/** Which sections of a game's page have a tab, and in which order. */
export function OrderSectionsGamesPreferencesScreen() {
  const texts = useTexts();
  const { order, ...operations } = useViewModel(OrderSectionsGamesViewModel);
  const describe = (tab: GameTabs) => ({
    id: tab,
    icon: getIcon(tab),
    title: getTitle(texts, tab),
  });
  return (
    <ChooseAndOrder
      title={texts.text('order_sections_games')}
      chosen={order.filter(tab => gameSections[tab]).map(describe)}
      others={GameTabs.filter(tab => gameSections[tab] && !order.includes(tab)).map(describe)}
      {...operations}
    />
  );
}
