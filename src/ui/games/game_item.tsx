import { clsx } from 'clsx';
import type { CSSProperties } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { fontFamily } from '#/res/font_family';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/games/game_item.module.css';
import { sortLabel } from '#/ui/games/viewmodels/sort_label';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';
import { GameCover } from '#/ui/widgets/pictures/pictures';

type Props = { game: GameState; order: GameFieldsType; onTap: (game: GameState) => void };

/** A game of the collection with its cover, as on a shelf. */
export function GameItem({ game, order, onTap }: Props) {
  const texts = useTexts();
  const { primary } = useTheme();
  const accent = toColor(game.dominantColor) ?? primary;
  const colors = groundOfText(accent);
  const hasPicture = game.urlThumb !== '';
  const label = sortLabel(texts, game, order);
  return (
    <ButtonBase onClick={() => onTap(game)} className={css.card}>
      <b className="headline5 twoLines">{noInfoIfIsEmpty(texts, game.name)}</b>
      <span className={css.cover} style={coverShape(game)}>
        <GameCover game={game} />
        {hasPicture && label && (
          <small className={clsx('nano', css.mark, css.label)} style={colors}>
            {label}
          </small>
        )}
        {hasPicture && order !== 'COUNT_PLAYS' && Boolean(game.countPlays) && (
          <small
            className={clsx('nano', css.mark, css.plays)}
            style={colors}
            role="img"
            aria-label={texts.replaceText('count_plays', '0', game.countPlays ?? 0)}
          >
            <Icon name={ResIcons.plays} size={12} />
            {game.countPlays}
          </small>
        )}
      </span>
      {game.designers && <span className={clsx('small', css.designers)}>{game.designers}</span>}
    </ButtonBase>
  );
}

/** As in the style sheet. */
const GAP = 6;

/** A cover of unknown size is shown whole, in a square. */
const coverShape = ({ urlThumb, widthImage: width, heightImage: height }: GameState) => {
  if (urlThumb === '') return { height: 150 };
  return width > 0 && height > 0
    ? { aspectRatio: `${width} / ${height}` }
    : ({ aspectRatio: 1, '--fit': 'contain' } as CSSProperties);
};

/** In parts of the letter size that the user has set. */
const LINE = 1.25;
const DESIGNERS = 1.125;

let chosenSize = 0;

/** The letter size in pixels: 16, unless the user has set another one. */
function letterSize(): number {
  chosenSize ||= Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
  return chosenSize;
}

/**
 * How high the card is, when it is so wide. Exact heights spare a fast swipe from arranging the
 * whole collection anew with each card that comes into view.
 */
export function cardHeight(game: GameState, width: number): number {
  const { urlThumb, widthImage, heightImage } = game;
  const height = urlThumb === '' ? 150 : width * (widthImage > 0 ? heightImage / widthImage : 1);
  const lines = nameWidth(game.name) > width ? 2 : 1;
  const texts = lines * LINE + (game.designers ? DESIGNERS : 0);
  return Math.round(height + GAP + texts * letterSize());
}

const letterWidths = new Map<string, number>();

/** Letter by letter: to measure thousands of whole names would hold up the page. */
function nameWidth(name: string): number {
  let width = 0;
  for (const letter of name) {
    const known = letterWidths.get(letter) ?? measure(letter);
    letterWidths.set(letter, known);
    width += known;
  }
  return width;
}

let brush: CanvasRenderingContext2D | null = null;

function measure(letter: string): number {
  brush ??= document.createElement('canvas').getContext('2d');
  if (!brush) return 8;
  brush.font = `${letterSize()}px ${fontFamily}`;
  return brush.measureText(letter).width;
}
