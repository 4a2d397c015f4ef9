import { useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { groundOfText } from '#/extensions/color';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { fontFamily } from '#/res/font_family';
import { ResIcons } from '#/res/res_icons';
import { sortLabel } from '#/ui/games/viewmodels/sort_label';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import type { Sx } from '#/ui/widgets/elements/sx';
import { Icon } from '#/ui/widgets/pictures/icon';
import { GameCover } from '#/ui/widgets/pictures/pictures';
import { twoLines } from '#/ui/widgets/texts/two_lines';

type Props = { game: GameState; order: GameFieldsType; onTap: (game: GameState) => void };

/** A game of the collection with its cover, as on a shelf. */
export function GameItem({ game, order, onTap }: Props) {
  const texts = useTexts();
  const { palette } = useTheme();
  const accent = toColor(game.dominantColor) ?? palette.primary.main;
  const colors = groundOfText(accent);
  const hasPicture = game.urlThumb !== '';
  const label = sortLabel(texts, game, order);
  return (
    <ButtonBase onClick={() => onTap(game)} sx={style}>
      <b>{noInfoIfIsEmpty(texts, game.name)}</b>
      <span className="cover" style={coverShape(game)}>
        <GameCover game={game} />
        {hasPicture && label && (
          <small className="label" style={colors}>
            {label}
          </small>
        )}
        {hasPicture && order !== 'COUNT_PLAYS' && Boolean(game.countPlays) && (
          <small
            className="plays"
            style={colors}
            role="img"
            aria-label={texts.replaceText('count_plays', '0', game.countPlays ?? 0)}
          >
            <Icon name={ResIcons.plays} size={12} />
            {game.countPlays}
          </small>
        )}
      </span>
      {game.designers && <span className="designers">{game.designers}</span>}
    </ButtonBase>
  );
}

const GAP = 6;

const coverShape = ({ urlThumb, widthImage: width, heightImage: height }: GameState) => {
  if (urlThumb === '') return { height: 150 };
  return width > 0 && height > 0 ? { aspectRatio: `${width} / ${height}` } : { height: 200 };
};

const LINE = 20;
const DESIGNERS = 18;

/**
 * How high the card is, when it is so wide. Exact heights spare a fast swipe from arranging the
 * whole collection anew with each card that comes into view.
 */
export function cardHeight(game: GameState, width: number): number {
  const { widthImage, heightImage } = game;
  const { height } = { height: (width * heightImage) / widthImage, ...coverShape(game) };
  const lines = nameWidth(game.name) > width ? 2 : 1;
  return Math.round(height + GAP + lines * LINE + (game.designers ? DESIGNERS : 0));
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
  brush.font = `16px ${fontFamily}`;
  return brush.measureText(letter).width;
}

/** One style for the whole card: a fast swipe draws dozens of them. */
const style: Sx = theme => ({
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'stretch',
  width: '100%',
  textAlign: 'start',
  borderRadius: '8px',
  // Texts reach to the edge.
  '&:focus-visible::after': { inset: '-4px' },
  '& .cover': {
    // Screen readers begin with the name.
    order: -1,
    position: 'relative',
    overflow: 'hidden',
    marginBottom: `${GAP}px`,
    borderRadius: '8px',
  },
  '& small': {
    ...theme.typography.nano,
    position: 'absolute',
    right: '6px',
    display: 'flex',
    alignItems: 'center',
    gap: '4px',
    maxWidth: 'calc(100% - 12px)',
    padding: '2px 6px',
    borderRadius: '4px',
  },
  '& .label': { bottom: '6px' },
  '& .plays': { top: '6px' },
  '& b': {
    ...theme.typography.headline5,
    ...twoLines,
    overflowWrap: 'anywhere',
    lineHeight: `${LINE / 16}rem`,
  },
  '& .designers': {
    ...theme.typography.small,
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
    lineHeight: `${DESIGNERS / 16}rem`,
    color: theme.palette.text.secondary,
  },
});
