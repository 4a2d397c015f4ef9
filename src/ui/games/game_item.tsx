import { ButtonBase, type SxProps, type Theme, useTheme } from '@mui/material';
import { useEffect, useState } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { ResIcons } from '#/res/res_icons';
import { sortLabel } from '#/ui/games/viewmodels/sort_label';
import { Icon } from '#/ui/widgets/icon';
import { BoardGameThumbImage, Picture } from '#/ui/widgets/pictures';

type Props = { game: GameState; order: GameFieldsType; onTap: (game: GameState) => void };

/** A game of the collection with its cover, as on a shelf. */
export function GameItem({ game, order, onTap }: Props) {
  const texts = useTexts();
  const { palette } = useTheme();
  const accent = toColor(game.dominantColor) ?? palette.primary.main;
  const colors = { backgroundColor: accent, color: contrastColor(accent) };
  const hasPicture = game.urlThumb !== '';
  const label = sortLabel(texts, game, order);
  return (
    <ButtonBase onClick={() => onTap(game)} sx={style}>
      <span className="cover" style={coverShape(game)}>
        <Cover game={game} />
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
      <b>{noInfoIfIsEmpty(texts, game.name)}</b>
      {game.designers && <span className="designers">{game.designers}</span>}
    </ButtonBase>
  );
}

const coverShape = ({ urlThumb, widthImage: width, heightImage: height }: GameState) => {
  if (urlThumb === '') return { height: 150 };
  return width > 0 && height > 0 ? { aspectRatio: `${width} / ${height}` } : { height: 200 };
};

/** How high the card is about, when it is so wide. */
export function estimateHeight(game: GameState, width: number): number {
  const { height, aspectRatio } = { height: 0, aspectRatio: '', ...coverShape(game) };
  const cover = aspectRatio ? (width * game.heightImage) / game.widthImage : height;
  const lines = game.name.length * 9 > width ? 2 : 1;
  return cover + 6 + lines * 20 + (game.designers ? 18 : 0);
}

/**
 * The small picture shows at once. Full covers are large files: only where the user rests a moment
 * are they worth the way.
 */
function Cover({ game: { urlThumb, urlImage } }: { game: GameState }) {
  const [rests, setRests] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setRests(true), 300);
    return () => clearTimeout(timer);
  }, []);
  return (
    <>
      <BoardGameThumbImage url={urlThumb || urlImage} />
      {rests && urlThumb && urlImage !== urlThumb && (
        <span className="full">
          <Picture sources={[urlImage]} fallback={null} />
        </span>
      )}
    </>
  );
}

/** One style for the whole card: a fast swipe draws dozens of them. */
const style: SxProps<Theme> = theme => ({
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'stretch',
  width: '100%',
  textAlign: 'start',
  borderRadius: '8px',
  '&:focus-visible': { outline: `2px solid ${theme.palette.text.primary}`, outlineOffset: '2px' },
  '& .cover': {
    position: 'relative',
    overflow: 'hidden',
    marginBottom: '6px',
    borderRadius: '8px',
  },
  '& .full': { position: 'absolute', inset: 0 },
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
    display: '-webkit-box',
    WebkitBoxOrient: 'vertical',
    WebkitLineClamp: 2,
    overflow: 'hidden',
    overflowWrap: 'anywhere',
    lineHeight: '20px',
  },
  '& .designers': {
    ...theme.typography.small,
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
    lineHeight: '18px',
    color: theme.palette.text.secondary,
  },
});
