import { inTurn } from '#/async/in_turn';
import { colorOfName } from '#/extensions/color';
import { getHumanDateStringLang } from '#/extensions/date_time';
import { toDecimalText } from '#/extensions/double';
import { toColor } from '#/extensions/string';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { RangeImageType } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { InfoGame } from '#/models/info_game';
import { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import { PlayerState } from '#/models/player_state';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import { LogsModule } from '#/platform/logs_module';
import type { Platform } from '#/platform/platform';
import { blueGrey, grey } from '#/res/hues';
import { ResData } from '#/res/res_data';
import { pictureOfPlayer, type SvgPicture } from '#/res/res_svg';
import { FileService } from '#/services/file_service';
import type { GameOnCard } from '#/services/images/card';
import { PainterAtWork } from '#/services/images/painter_at_work';
import type { CropArea } from '#/services/images/photo';
import { type Picture, PictureReader } from '#/services/images/picture_reader';
import type { Face } from '#/services/images/podium';
import type { RankingToDraw } from '#/services/images/ranking';
import { getPlaces, getTotals, namesOf, sharedScore } from '#/services/images/shared_facts';
import type { Heading } from '#/services/images/sheet';
import type { Tile } from '#/services/images/tiles';
import { storageErrorText } from '#/services/storage_error';
import { getPlayerMettingByGroups } from '#/statistics/player_metting';

/** How the user wants a shared picture. Only the first `maxItems` games are drawn. */
type ShareOptions = Heading &
  Readonly<{ maxItems: number; betterQuality: boolean; padding: number }>;

/** The content of a picture of standings. Players with the same place follow each other. */
export type PodiumToShare = Readonly<{
  games: readonly GameState[];
  title: string;
  subtitle: string;
  standings: readonly (Omit<PlayerScore, 'score'> & Readonly<{ score: number | null }>)[];
  /** No one is first yet. */
  isUndecided: boolean;
}>;

const scoreText = (texts: BoardGamesLocalizations, score: number | null): string =>
  score === null ? '' : texts.replaceText('count_score', '0', score);

export const LONGEST_SIDE: Readonly<Record<RangeImageType, number>> = {
  LOW: 1024,
  NORMAL: 1200,
  HIGH: 1920,
};
const QUALITY: Readonly<Record<RangeImageType, number>> = { LOW: 0.7, NORMAL: 0.8, HIGH: 0.9 };
const PALETTE_PATIENCE = 3000;
const SECONDS_FOR_PREVIEW = 8;
const CROPPED_SIDE = 1000;
/** Covers are drawn so large when there are no more than this that thumbnails look blurred. */
const FEW = 9;

/**
 * Draws pictures in a worker. Covers are addresses of BGG or names of stored files. Pictures to be
 * shown or shared are stored, and come back as files whose names the gallery understands.
 */
export class ImageService {
  readonly #files: FileService;
  readonly #pictures: PictureReader;
  readonly #painter = new PainterAtWork();
  /** By itself: a picture that takes too long takes down all that is drawn beside it. */
  readonly #previews = new PainterAtWork();

  constructor(platform: Pick<Platform, 'createHttpClient' | 'fileStore'>) {
    this.#files = new FileService(platform.fileStore);
    this.#pictures = new PictureReader(platform, this.#files);
  }

  /** The covers as squares. */
  async createGamesOnlyImages(
    games: readonly SimpleBoardGame[],
    options: ShareOptions,
  ): Promise<File> {
    const covers = await this.#coversToDraw(games, options);
    return this.#store(await this.#painter.paint(painter => painter.drawGrid(covers)));
  }

  /** The covers at their own proportions. */
  async createGamesOnlyImagesWithOriginalSize(
    games: readonly SimpleBoardGame[],
    options: ShareOptions,
  ): Promise<File> {
    const covers = await this.#coversToDraw(games, options);
    return this.#store(await this.#painter.paint(painter => painter.drawMosaic(covers)));
  }

  /** Every cover with the weight of its game. */
  async createGamesImageWithWeight(
    texts: BoardGamesLocalizations,
    games: readonly GameState[],
    heading: Heading,
  ): Promise<File> {
    const labels = games.map(
      game =>
        `${texts.text('weight')} ${game.averageweight ? toDecimalText(texts, game.averageweight) : '–'}`,
    );
    const tiles = await this.#tiles(games, labels, false);
    const sheet = { heading: plain(heading), tiles };
    return this.#store(await this.#painter.paint(painter => painter.drawLabels(sheet)));
  }

  /** The covers with their numbers of plays, and with `showStats` the totals of all games. */
  async createPlayerImage(
    texts: BoardGamesLocalizations,
    infoGames: readonly InfoGame[],
    { showStats, ...options }: Omit<ShareOptions, 'padding'> & Readonly<{ showStats: boolean }>,
  ): Promise<File> {
    const drawn = infoGames.slice(0, options.maxItems);
    const tiles = await this.#tiles(
      drawn.map(({ game }) => game),
      drawn.map(({ playsCount }) => `×${playsCount}`),
      options.betterQuality,
    );
    const summary = {
      heading: plain(options),
      tiles,
      bubbles: showStats ? getTotals(texts, infoGames) : [],
      cell: cellFor(options),
    };
    return this.#store(await this.#painter.paint(painter => painter.drawSummary(summary)));
  }

  async christmasImage(
    games: readonly GameState[],
    { title, caption }: Readonly<{ title: string | null; caption: string }>,
  ): Promise<File> {
    const greeting = { tiles: await this.#tiles(games, [], false), title, caption };
    return this.#store(await this.#painter.paint(painter => painter.drawGreeting(greeting)));
  }

  /** The first games in a square of `gridSize` rows, numbered if so wished; null is an empty place. */
  async createRanking(
    games: readonly (GameState | null)[],
    options: Omit<RankingToDraw, 'games'>,
  ): Promise<File> {
    const drawn = games.slice(0, options.gridSize ** 2);
    const pictures = drawn.map(game => (game ? pictureOf(game) : NO_PICTURE));
    const covers = await this.#pictures.readCovers(pictures, true);
    const isLost =
      pictures.some(({ image, thumbnail }) => image || thumbnail) && !covers.some(Boolean);
    if (isLost) throw new Error('None of the covers could be loaded');
    const onCards = drawn.map((game, index) => game && onCard(game, covers[index] ?? null));
    const ranking = { ...options, games: onCards };
    return this.#store(
      await this.#painter.paint(painter => painter.drawRanking(ranking)),
      `ranking-image_${Date.now()}.jpg`,
    );
  }

  /** Standings to be shared: the three best on a podium, with their faces, and the others below. */
  async createPodium(
    texts: BoardGamesLocalizations,
    { games, title, subtitle, standings, isUndecided }: PodiumToShare,
  ): Promise<File> {
    const covers = (await this.#pictures.readCovers(games.map(pictureOf), false)).filter(
      cover => cover !== null,
    );
    const groups = getPlayerMettingByGroups(standings);
    const places = await Promise.all(
      groups.map(async group => ({
        faces: await this.#faces(
          texts,
          group.map(({ player }) => player),
        ),
        names: namesOf(
          texts,
          group.map(({ player }) => player),
        ),
        score: scoreText(texts, sharedScore(group)),
      })),
    );
    const podium = { game: null, covers, title, subtitle, places, isUndecided };
    return this.#files.writeImage(await this.#painter.paint(painter => painter.drawPodium(podium)));
  }

  /** How a play ended, to be shared. */
  async createPlayCard(texts: BoardGamesLocalizations, play: PlayState): Promise<File> {
    const places = await Promise.all(
      getPlaces(texts, play).map(async ({ players, names, score }) => ({
        faces: await this.#faces(texts, players),
        names,
        score: scoreText(texts, score),
      })),
    );
    // Whoever plays alone, or together against the game, may also have lost.
    const hasRivals = play.players.length > 1 && !PlayState.isAgainstGame(play);
    const podium = {
      game: await this.#gameOnCard(play.game),
      covers: [],
      title: play.game.name,
      subtitle: getHumanDateStringLang(texts, play.playDate, { useToday: false }),
      places,
      isUndecided: play.players.every(
        ({ winner, score }) => !winner && (score === null || !hasRivals),
      ),
    };
    return this.#files.writeImage(await this.#painter.paint(painter => painter.drawPodium(podium)));
  }

  /** A card with the main facts about a game. Unknown facts are left out. */
  async createGameCard(texts: BoardGamesLocalizations, game: GameState): Promise<File> {
    const { averageweight, average, rankBoardgame } = game;
    const facts = (...rows: readonly (readonly [name: TextKey, value: string | false])[]) =>
      rows.flatMap(([name, value]) => (value ? { name: texts.text(name), value } : []));
    const card = {
      game: await this.#gameOnCard(game),
      title: game.name,
      people: facts(['designers', game.designers ?? ''], ['artists', game.artists ?? '']),
      figures: [
        facts(
          ['players', Boolean(game.maxPlayers) && GameState.getHumanFriendlyPlayers(game)],
          ['time', Boolean(game.maxPlayTime) && GameState.getHumanFriendlyTime(game)],
          ['age', Boolean(game.minAge) && GameState.getHumanFriendlyAge(game)],
        ),
        facts(
          ['year', String(game.yearPublished || '')],
          ['weight', Boolean(averageweight) && toDecimalText(texts, averageweight ?? 0)],
          ['average', Boolean(average) && toDecimalText(texts, average ?? 0)],
        ),
      ].filter(row => row.length > 0),
      rank: rankBoardgame ? texts.withValue('rank', rankBoardgame) : null,
    };
    return this.#files.writeImage(await this.#painter.paint(painter => painter.drawGameCard(card)));
  }

  async #gameOnCard(game: GameState): Promise<GameOnCard> {
    const [cover = null] = await this.#pictures.readCovers([pictureOf(game)], true);
    return onCard(game, cover);
  }

  async #faces(texts: BoardGamesLocalizations, players: readonly PlayerState[]): Promise<Face[]> {
    const photos = await this.#pictures.readCovers(
      players.map(({ image }) => ({ thumbnail: image, image: null })),
      false,
    );
    return players.map((player, index) => {
      const picture = pictureOfPlayer(player);
      return {
        photo: photos[index] ?? null,
        icon: picture && outlineOf(picture),
        letters: ResData.getPlayerName(PlayerState.getName(texts, player)),
        color: (picture ? null : toColor(player.color)) ?? grey[500],
      };
    });
  }

  /** A photo under a band that names the game. `index` tells photos of one moment apart. */
  async imageWithGameInformation(
    texts: BoardGamesLocalizations,
    photo: Blob,
    game: GameState | null,
    index: number,
  ): Promise<File> {
    const band = game && {
      cover: (await this.#pictures.readCovers([pictureOf(game)], false))[0] ?? null,
      name: game.name,
      description: GameState.getDescription(texts, game),
    };
    return this.#store(
      await this.#painter.paint(painter => painter.drawPhoto(photo, band)),
      `${Date.now()}000 image${index}.jpg`,
    );
  }

  /**
   * A photo with no more pixels than the user wants to keep: a stored photo itself if it has no more, and any photo
   * if nothing can be drawn. It is not stored. Raises an error for a photo that cannot be read.
   */
  async resizeJpg(
    photo: File,
    quality: RangeImageType,
    size: RangeImageType,
    { isNew = false } = {},
  ): Promise<File> {
    try {
      const smaller = await this.#painter.paint(painter =>
        painter.shrinkPhoto(photo, LONGEST_SIDE[size], QUALITY[quality], isNew),
      );
      return smaller ? new File([smaller], photo.name, { type: smaller.type }) : photo;
    } catch (error) {
      if (storageErrorText(error)) throw error;
      LogsModule.logErrorToDataBase(error);
      return photo;
    }
  }

  /**
   * A still copy of a photo from elsewhere, to show in its place: any web page can send pictures that move, and are so
   * large that drawing them again and again leaves the browser no time for anything else. null if the page has been left
   * before it was this photo's turn.
   */
  createPreview(photo: Blob, left: AbortSignal): Promise<Blob | null> {
    return inTurn('previews', async () =>
      left.aborted
        ? null
        : this.#previews.paint(
            painter => painter.shrinkPhoto(photo, LONGEST_SIDE.HIGH, QUALITY.HIGH, true),
            SECONDS_FOR_PREVIEW,
          ),
    );
  }

  /** A part of a picture, not stored yet. */
  cropImage(picture: Blob, area: CropArea): Promise<Blob> {
    return this.#painter.paint(painter => painter.cropPhoto(picture, area, CROPPED_SIDE));
  }

  /** null for a cover that is missing, or that does not arrive soon. */
  async getImagePaletteInfo(address: string | null): Promise<ImagePaletteInfo | null> {
    if (!address) return null;
    const late = new Promise<never>((_, reject) =>
      setTimeout(() => reject(new Error('The picture took too long')), PALETTE_PATIENCE),
    );
    return this.#palette(Promise.race([this.#pictures.read(address), late]));
  }

  getLocalImagePaletteInfo(file: Blob): Promise<ImagePaletteInfo | null> {
    return this.#palette(Promise.resolve(file));
  }

  async #palette(picture: Promise<Blob>): Promise<ImagePaletteInfo | null> {
    try {
      const data = await picture;
      return await this.#painter.paint(painter => painter.readPalette(data));
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      return null;
    }
  }

  async #coversToDraw(games: readonly SimpleBoardGame[], options: ShareOptions) {
    const drawn = games.slice(0, options.maxItems);
    const covers = await this.#pictures.readCovers(
      drawn,
      options.betterQuality || drawn.length <= FEW,
    );
    return {
      heading: plain(options),
      covers: covers.filter(cover => cover !== null),
      cell: cellFor(options),
      padding: options.padding,
    };
  }

  async #tiles(
    games: readonly GameState[],
    labels: readonly string[],
    betterQuality: boolean,
  ): Promise<Tile[]> {
    const covers = await this.#pictures.readCovers(
      games.map(pictureOf),
      betterQuality || games.length <= FEW,
    );
    return games.map((game, index) => ({
      cover: covers[index] ?? null,
      name: game.name,
      color: toColor(game.darkMutedColor) ?? blueGrey[800],
      label: labels[index] ?? '',
    }));
  }

  #store(picture: Blob, name = `ranking-player_${Date.now()}.jpg`): Promise<File> {
    return this.#files.copyToAppDirectory(picture, name);
  }
}

const NO_PICTURE: Picture = { thumbnail: null, image: null };

const onCard = ({ name }: GameState, cover: Blob | null): GameOnCard => ({
  cover,
  letters: ResData.getGameLetters(name),
  color: colorOfName(name),
});

const pictureOf = ({ urlThumb, urlImage }: GameState): Picture => ({
  thumbnail: urlThumb,
  image: urlImage,
});

const outlineOf = ({ drawing }: SvgPicture): string =>
  Array.from(drawing.matchAll(/ d="([^"]+)"/g), ([, outline]) => outline).join(' ');

const cellFor = ({ betterQuality }: Pick<ShareOptions, 'betterQuality'>): number =>
  betterQuality ? 400 : 200;

/** Only what the worker needs of the options. */
const plain = ({ title, subtitle, caption, dark }: Heading): Heading => ({
  title,
  subtitle,
  caption,
  dark,
});
