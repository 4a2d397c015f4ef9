/*
 * Finds a game through a chain of dialogs: first the way of choosing, then the games, then the
 * wheel, whose result is returned. Leaving one of the first two ends it with null.
 */
import type { App } from '#/app/app';
import type { StoredGame } from '#/models/game_state';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { FilterGamesDialog } from '#/ui/widgets/games/filter_games_dialog';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { GamesWheelDialog } from '#/ui/widgets/games/games_wheel_dialog';

/** Lets a wheel decide between games that the user picks, or that suit the table. */
export async function chooseRandomGame({ navigator, texts }: App): Promise<StoredGame | null> {
  const way = await navigator.push(SelectListDialog, {
    title: texts.text('play_random_game'),
    items: [texts.text('filter'), texts.text('select_games')],
  });
  if (way === null) return null;
  // way is the position in items above, so 0 is the filter; both must change together.
  const games = await (way === 0
    ? navigator.push(FilterGamesDialog, {
        title: 'play_random_game',
        description: 'select_12_games',
        buttonText: 'start',
      })
    : navigator.push(GamesMultiSelectDialog));
  // A closed dialog and an empty list both end here, without a wheel.
  return games && games.length > 0 ? navigator.push(GamesWheelDialog, { games }) : null;
}
