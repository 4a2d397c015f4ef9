/*
 * Links a game that has only a name to its entry on BGG. `linkToBgg` pushes the dialog and waits,
 * while the dialog searches for the name at once through `useGameFinder`. A picked hit is stored
 * by the finder, and the stored game becomes the dialog's result through `onAdded`. The link
 * itself is made after that, outside the dialog.
 */
import { type App, useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { showSnackbar } from '#/app/feedback';
import { nameToSearch } from '#/extensions/find_by_name';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { StoredGame } from '#/models/game_state';
import { BoardgameModule } from '#/modules/boardgame_module';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { BggHits } from '#/ui/widgets/games/game_finder_sheet';
import css from '#/ui/widgets/games/game_finder_sheet.module.css';
import { useGameFinder } from '#/ui/widgets/games/use_game_finder';
import { Search } from '#/ui/widgets/lists/search';

/** Looks a game that was added by name up on BGG. Tells whether it is linked now. */
export async function linkToBgg(app: App, game: StoredGame): Promise<boolean> {
  const found = await app.navigator.push(LinkGameDialog, { game });
  if (!found) return false;
  // Awaited before the snackbar, so a link that throws neither announces success nor returns true.
  await BoardgameModule.link(app, game, found);
  showSnackbar(app, app.texts.replaceText('games_linked_to_bgg', '%%GAMES%%', 1));
  return true;
}

/** Searches BGG for the game's name. The result is the game that the user picks there. */
function LinkGameDialog({ close, game }: { close: Close<StoredGame>; game: StoredGame }) {
  const { navigator, texts } = useApp();
  const finder = useGameFinder({ searchInBGG: true, name: game.name, onAdded: close });
  const { hits, searchController, search, isSearching, bggError } = finder;
  // Shown only while there are no hits. A running search comes first, then the error of the last
  // answer.
  const message = isSearching ? 'searching_bgg_msg' : (bggError ?? 'no_bgg_game_found_msg');

  /** Nothing takes the two apart again, and one of the same name is what the user has typed. */
  const isMeant = async (hit: BoardGameRef) =>
    nameToSearch(hit) === nameToSearch(game) ||
    (await navigator.push(SimpleAlertDialog, {
      icon: 'casino',
      title: texts.text('link_to_bgg'),
      message: texts.replaceSomeText('link_game_msg', {
        '%%NAME%%': game.name,
        '%%BGG_NAME%%': hit.name,
      }),
    }));
  // Takes the place of the finder's own `add` in what BggHits gets, so a tap passes the question
  // first. A no stores nothing and leaves the search open for another pick.
  const add = async (hit: BoardGameRef) => {
    if (await isMeant(hit)) await finder.add(hit);
  };

  // `found` is undefined during a search because `hits` may still be those of the former text.
  return (
    <SideSheet title={texts.text('link_to_bgg')}>
      <div className={css.search}>
        <Search
          searchController={searchController}
          onSearch={search}
          found={isSearching ? undefined : hits.length}
        />
      </div>
      <ScrollBox arrangement={finder.text}>
        {hits.length > 0 ? (
          <BggHits hits={hits} finder={{ ...finder, add }} />
        ) : (
          <Message message={texts.text(message)}>
            {bggError && (
              <Button variant="contained" onClick={() => search(searchController.text)}>
                {texts.text('try_again')}
              </Button>
            )}
          </Message>
        )}
      </ScrollBox>
    </SideSheet>
  );
}
