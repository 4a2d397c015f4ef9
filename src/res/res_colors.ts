import { hex, manipulateColor } from '#/extensions/color';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { MettingState } from '#/models/metting_state';
import {
  amber,
  blue,
  brown,
  cyan,
  deepOrange,
  deepPurple,
  green,
  grey,
  type Hue,
  indigo,
  lime,
  orange,
  pink,
  purple,
  red,
  teal,
  yellow,
} from '#/res/hues';

/** A colour of wooden pawns and its name in the user's language. */
type MeepleColor = Readonly<{ color: string; name: string }>;

/** The colours that the user can choose for the application, each with its accent colour. */
const themeColors: readonly (readonly [color: Hue, accent: Hue])[] = [
  [blue, amber],
  [amber, green],
  [red, teal],
  [green, purple],
  [orange, cyan],
  [teal, purple],
  [cyan, amber],
  [indigo, pink],
  [pink, blue],
  [purple, indigo],
];

/** One of these is given to each new player and location. */
const randomColors = [
  amber,
  red,
  green,
  orange,
  blue,
  teal,
  grey,
  cyan,
  brown,
  indigo,
  purple,
  pink,
  deepPurple,
  deepOrange,
  lime,
].map(color => hex(color[500]));

/**
 * A play keeps a pawn's colour by its name, in the language that the user had at the time. The
 * names are those that the texts have had in any language: when a text changes, its old name stays.
 */
const meepleColors: readonly Readonly<{ key: TextKey; color: string; names: string }>[] = [
  {
    key: 'black',
    color: '#000000',
    names: 'Black Negro Schwarz Noir Nero Preto Czarny Чёрный Zwart',
  },
  {
    key: 'white',
    color: '#ffffff',
    names: 'White Blanco Weiß Blanc Bianco Branco Biały Белый Wit',
  },
  { key: 'blue', color: blue[500], names: 'Blue Azul Blau Bleu Blu Niebieski Синий Blauw' },
  {
    key: 'red',
    color: red[500],
    names: 'Red Rojo Rot Rouge Rosso Vermelho Czerwony Красный Rood',
  },
  { key: 'green', color: green[500], names: 'Green Verde Grün Vert Zielony Зелёный Groen' },
  {
    key: 'yellow',
    color: yellow[500],
    names: 'Yellow Amarillo Gelb Jaune Giallo Amarelo Żółty Жёлтый Geel',
  },
  {
    key: 'orange',
    color: orange[500],
    names: 'Orange Naranja Arancione Laranja Pomarańczowy Оранжевый Oranje',
  },
  { key: 'pink', color: pink[500], names: 'Pink Rosa Rose Różowy Розовый Roze' },
  {
    key: 'purple',
    color: purple[500],
    names: 'Purple Morado Lila Violet Viola Roxo Fioletowy Фиолетовый Paars',
  },
  {
    key: 'brown',
    color: brown[500],
    names: 'Brown Marrón Braun Marron Marrone Castanho Brązowy Коричневый Bruin',
  },
  {
    key: 'turquoise',
    color: '#40e0d0',
    names: 'Turquoise Turquesa Türkis Turchese Turkusowy Бирюзовый',
  },
  {
    key: 'maroon',
    color: '#ab2a3e',
    names: 'Maroon Granate Weinrot Bordeaux Bordô Bordowy Бордовый Bordeauxrood',
  },
  { key: 'grey', color: grey[500], names: 'Grey Gris Grau Grigio Cinzento Szary Серый Grijs' },
];

const podium = ['#efb810', '#c0c0c0', '#cd7f32'];

export const ResColors = {
  getThemeColor: (index: number): Hue => themeColors[index]?.[0] ?? blue,
  getThemeAccentColor: (index: number): Hue => themeColors[index]?.[1] ?? blue,

  /** As the database keeps them, "aarrggbb". */
  getColors: (): string[] => [...randomColors],
  /** The colour that the fewest have, so that people and places can be told apart. */
  getFreeColor(taken: readonly Readonly<{ color: string | null }>[]): string {
    const count = (color: string) => taken.filter(each => each.color === color).length;
    return randomColors.reduce((rarest, color) => (count(color) < count(rarest) ? color : rarest));
  },
  getRandomColor: (): string =>
    randomColors[Math.floor(Math.random() * randomColors.length)] ?? hex(blue[500]),

  /** Gold, silver and bronze; other places get the colour of the page behind them. */
  getColorByPosition: (place: number, canvasColor: string): string =>
    podium[place - 1] ?? canvasColor,

  getMeepleColors: (texts: BoardGamesLocalizations): MeepleColor[] =>
    meepleColors.map(({ key, color }) => ({ color, name: texts.text(key) })),

  /** The colour that a play names, also when it was entered in another language. */
  getMeepleColorByName(texts: BoardGamesLocalizations, name: string): MeepleColor | null {
    const colors = ResColors.getMeepleColors(texts);
    const byOldName = meepleColors.findIndex(({ names }) => names.split(' ').includes(name));
    return colors.find(color => color.name === name) ?? colors[byOldName] ?? null;
  },

  getColorMetting: (metting: MettingState): string =>
    ResColors.getColorMettingByData(metting.finished, metting.active),

  getColorMettingByData(finished: boolean, active: boolean): string {
    if (finished) return manipulateColor(red[500], 1.1);
    return active ? green[500] : blue[500];
  },
};
