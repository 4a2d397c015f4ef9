import type {
  BoardGamePhoto,
  BoardGamePhotos,
  BoardGamePhotoUser,
} from '#/models/bgg_board_game/board_game_media';

/** The pictures that BGG users posted of a game, kept as BGG answers them. */
export type GamePhotos = BoardGamePhotos;
export type GamePhoto = BoardGamePhoto;
export type GamePhotoUser = BoardGamePhotoUser;

export const GamePhotos = {
  fromBoardGamePhotos: (photos: BoardGamePhotos): GamePhotos => photos,
};
