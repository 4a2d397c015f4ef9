import type { App } from '#/app/app';
import type { GameState } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import type { AppState } from '#/store/app_state';
import {
  ShareImageBetterQualityPreferenceAction,
  ShareImageCaptionPreferenceAction,
} from '#/store/preferences';

/** The games to draw. Each kind of list allows other styles. */
export type GamesToShare = Readonly<{
  covers: readonly SimpleBoardGame[];
  infoGames: readonly InfoGame[];
  games: readonly GameState[];
}>;

export type ImageShareStyle =
  'IMAGES_COMPLETE' | 'IMAGES_SQUARE' | 'GRID_WITH_PLAYS' | 'GRID_WITH_INFO';

export type ShareImageForm = Readonly<{
  style: ImageShareStyle;
  maxItems: number;
  title: string;
  subtitle: string;
  caption: string;
  betterQuality: boolean;
  padding: number;
  showStats: boolean;
  dark: boolean;
}>;

export function getStyles({ covers, infoGames, games }: GamesToShare): ImageShareStyle[] {
  const withCovers = covers.length > 0;
  return [
    ...(withCovers ? (['IMAGES_COMPLETE', 'IMAGES_SQUARE'] as const) : []),
    ...(infoGames.length > 0 ? (['GRID_WITH_PLAYS'] as const) : []),
    ...(games.length > 0 ? (['GRID_WITH_INFO'] as const) : []),
  ];
}

/** How many games a picture in this style can have. */
export const countGames = ({ covers, infoGames, games }: GamesToShare, style: ImageShareStyle) =>
  ({
    IMAGES_COMPLETE: covers,
    IMAGES_SQUARE: covers,
    GRID_WITH_PLAYS: infoGames,
    GRID_WITH_INFO: games,
  })[style].length;

const numbers = [5, 10, 15, 20, 30, 50];

/** The numbers to choose from besides all. */
export const getNumbers = (count: number): number[] => numbers.filter(number => number < count);

/** All, unless that would fetch and draw hundreds of covers. */
export const getUsualNumber = (count: number): number => Math.min(count, Math.max(...numbers));

export const ShareImagePlayerViewModel = {
  select: ({ preferences }: AppState) => ({
    shareImageBetterQuality: preferences.shareImageBetterQuality,
    shareImageCaption: preferences.shareImageCaption,
  }),

  operations: ({ store, images, texts }: App) => ({
    /** The next picture starts with the same choices. */
    remember({ betterQuality, caption }: ShareImageForm) {
      store.dispatch(ShareImageBetterQualityPreferenceAction(betterQuality));
      if (caption) store.dispatch(ShareImageCaptionPreferenceAction(caption));
    },

    /** Gives the file of the picture. */
    async draw({ covers, infoGames, games }: GamesToShare, form: ShareImageForm): Promise<File> {
      const { style, maxItems } = form;
      const options = {
        ...form,
        title: form.title || null,
        subtitle: form.subtitle || null,
        caption: form.caption || null,
      };
      switch (style) {
        case 'IMAGES_COMPLETE':
          return images.createGamesOnlyImagesWithOriginalSize(covers, options);
        case 'IMAGES_SQUARE':
          return images.createGamesOnlyImages(covers, options);
        case 'GRID_WITH_INFO':
          return images.createGamesImageWithWeight(texts, games.slice(0, maxItems), options);
        case 'GRID_WITH_PLAYS':
          return images.createPlayerImage(texts, infoGames, options);
      }
    },
  }),
};
