/*
 * Lists a game's tabs as chosen and others, both as the view model delivers them, and gives each
 * an icon and a title for display.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getIcon, getTitle } from '#/extensions/game_tabs';
import type { GameTabs } from '#/models/enumerations';
import { ChooseAndOrder } from '#/ui/preferences/choose_and_order';
import { OrderSectionsGamesViewModel } from '#/ui/preferences/viewmodels/order_sections_games_view_model';

/** Which sections of a game's page have a tab, and in which order. */
export function OrderSectionsGamesPreferencesScreen() {
  const texts = useTexts();
  // What is left after the two lists is passed on by name, so its names must match the props of
  // ChooseAndOrder.
  const { chosen, others, ...operations } = useViewModel(OrderSectionsGamesViewModel);
  const describe = (tab: GameTabs) => ({
    id: tab,
    icon: getIcon(tab),
    title: getTitle(texts, tab),
  });
  return (
    <ChooseAndOrder
      title={texts.text('order_sections_games')}
      chosen={chosen.map(describe)}
      others={others.map(describe)}
      {...operations}
    />
  );
}
