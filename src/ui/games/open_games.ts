import type { App } from '#/app/app';
import type { SearchGameType } from '#/models/enumerations';
import { ClearLimitsOfGamesAction } from '#/store/games';
import { searchGameTypes } from '#/store/search_game_types';
import { together } from '#/store/together';
import { openSection } from '#/ui/main/open_section';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';

/** The search text of the collection. It stays while other sections show. */
export const gamesSearch = new SearchBGGController();

/** Shows all games with this status, whatever the list was narrowed to before. */
export function openGames(app: App, type: SearchGameType): void {
  gamesSearch.clear();
  app.store.dispatch(
    together(
      ClearLimitsOfGamesAction(),
      // Takes every other status out of the filter.
      searchGameTypes.ALL.search(false),
      searchGameTypes[type].search(true),
    ),
  );
  openSection(app, 'GAMES');
}
