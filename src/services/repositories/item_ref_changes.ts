import { GameState } from '#/models/game_state';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import { GameRepository } from '#/models/repository/game_repository';

/** The changes that an entry of the user's BGG collection makes to the stored game. */
export const getItemRefChanges = (
  game: GameRepository,
  item: ItemRef,
  palette: ImagePaletteInfo | null,
  forceUpdateImage: boolean,
): Partial<GameRepository> => ({
  ...GameRepository.statusOf(item),
  bggCollId: item.collid,
  wishlistpriority: item.wishlistpriority,
  average: item.average,
  rankBoardgame: item.rankBoardgame,
  ...textsAndNumbers(game, item),
  ...pictures(game, item, palette, forceUpdateImage),
});

/** BGG sends "", 0 and 1970 for what it does not know: that is no reason to forget what we know. */
const textsAndNumbers = (game: GameRepository, item: ItemRef) => ({
  notes: item.comment || game.notes,
  myRating: item.rating || game.myRating,
  yearPublished: item.yearPublished === 1970 ? (game.yearPublished ?? 1970) : item.yearPublished,
});

function pictures(
  game: GameRepository,
  item: ItemRef,
  palette: ImagePaletteInfo | null,
  force: boolean,
): Partial<GameRepository> {
  if (hasOwnPicture(game) && !force) return {};
  const urlThumb = item.thumbnail || game.urlThumb;
  // If the picture is the same, its size and colours stay valid.
  const isKnown = !palette && urlThumb === game.urlThumb;
  return {
    urlThumb,
    urlImage: item.image || game.urlImage,
    ...(isKnown ? {} : getPictureLook(palette)),
  };
}

/** Whether the user chose the picture, which is then a file on this device. */
export const hasOwnPicture = (game: GameRepository): boolean =>
  Boolean(game.urlImage || game.urlThumb) &&
  !GameState.isInternetImage(GameState.fromRepository(game));

/** The columns that describe a picture. */
export const getPictureLook = (palette: ImagePaletteInfo | null) => ({
  widthImage: palette?.width ?? 0,
  heightImage: palette?.height ?? 0,
  dominantColor: palette?.dominantColor ?? '',
  mutedColor: palette?.mutedColor ?? '',
  darkMutedColor: palette?.darkMutedColor ?? '',
});
