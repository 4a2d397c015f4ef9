import type {
  BoardGameConfig,
  BoardGameConfigLanguage,
  BoardGameVideo,
  BoardGameVideoImage,
  BoardGameVideos,
  BoardGameVideoUser,
} from '#/models/bgg_board_game/board_game_media';

/** The videos that BGG lists for a game, kept as BGG answers them. */
export type GameVideos = BoardGameVideos;
export type GameVideo = BoardGameVideo;
export type GameVideoImage = BoardGameVideoImage;
export type GameVideoUser = BoardGameVideoUser;

/** How long the list is on BGG, and by which languages it can be narrowed. */
export type GameConfig = BoardGameConfig;
export type GameConfigLanguage = BoardGameConfigLanguage;

export const GameVideos = {
  fromBoardGameVideos: (videos: BoardGameVideos): GameVideos => videos,
};

export const GameConfig = {
  empty: { endPage: null, numitems: null, languages: [] } as GameConfig,
};
