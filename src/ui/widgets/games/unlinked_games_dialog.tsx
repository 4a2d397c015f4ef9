/*
 * Lists the stored games that have no BGG id and starts linking the one that is tapped. What
 * `linkToBgg` reports back decides whether the sheet closes.
 */
import { type App, useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { useReading } from '#/app/use_reading';
import { GameState, type StoredGame } from '#/models/game_state';
import { readCollection } from '#/modules/collection';
import { GamesSheet } from '#/ui/widgets/games/games_sheet';
import { linkToBgg } from '#/ui/widgets/games/link_game_dialog';

/** Games that were added by name, as without a connection. It stays open until all are linked to BGG. */
export function UnlinkedGamesDialog() {
  const app = useApp();
  const close = useClose();
  const { texts } = app;
  const [games] = useReading(['BoardGame', 'Plays'], readUnlinked);
  const link = async (game: StoredGame) => {
    // `games` is the list from when the row was drawn, with the tapped game still in it: 1 means
    // that none is left, 2 that one is.
    if ((await linkToBgg(app, game)) && games?.length === 1) close();
  };
  return (
    <GamesSheet
      title={
        games ? texts.replaceText('games_not_in_bgg', '0', games.length) : texts.text('loading')
      }
      hint={texts.text('link_games_msg')}
      games={games}
      onSelected={link}
    />
  );
}

async function readUnlinked(app: App): Promise<readonly StoredGame[]> {
  // Reads hidden games, too; the filter keeps those that have been played.
  const games = await readCollection(app, { onlyVisible: false });
  return games.filter(
    game => !GameState.hasBggId(game) && (game.visible || game.lastPlay !== null),
  );
}
