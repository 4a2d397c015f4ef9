/*
 * Draws one indicator for each counter that the view model gives, below a title with a button that
 * leads to the dialog for choosing them. It keeps no state of its own: the counters come from
 * CollectionGamesViewModel, and a tap on an indicator hands its type back to `showGames`.
 */
import { useApp } from '#/app/app';
import { loadLater } from '#/app/load_later';
import { useViewModel } from '#/app/use_view_model';
import css from '#/ui/dashboard/collection_games_space.module.css';
import { CollectionGamesViewModel } from '#/ui/dashboard/viewmodels/collection_games_view_model';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Space } from '#/ui/widgets/frames/space';
import { CollectionIndicator } from '#/ui/widgets/games/collection_indicator';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * Behind a dynamic import, so that the code of the dialog does not have to come along with the
 * space itself.
 */
const ItemsDashboardDialog = loadLater(() =>
  import('#/ui/dashboard/items_dashboard_dialog').then(file => file.ItemsDashboardDialog),
);

/** How many games the collection has in each status that the user wants to see. */
export function CollectionGamesSpace() {
  const { navigator, texts } = useApp();
  const { counters, showGames } = useViewModel(CollectionGamesViewModel);
  return (
    <Space
      title={texts.text('game_collection')}
      action={
        <IconButton
          aria-label={texts.text('edit')}
          onClick={() => navigator.push(ItemsDashboardDialog)}
        >
          <Icon name="tune" />
        </IconButton>
      }
    >
      <div className={css.counters}>
        {counters.map(({ type, count }) => (
          <CollectionIndicator key={type} type={type} count={count} onTap={() => showGames(type)} />
        ))}
      </div>
    </Space>
  );
}
