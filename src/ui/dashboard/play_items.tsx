import { Box, ButtonBase, Typography, useTheme } from '@mui/material';
import { amber, grey } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { PlayState } from '#/models/play_state';
import { type IconName, ResIcons } from '#/res/res_icons';
import { readable } from '#/res/res_theme';
import { Loading } from '#/ui/widgets/frames/loading';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { twoLines } from '#/ui/widgets/texts/two_lines';

/** The two lines of a card's name. */
const nameHeight = '3.25rem';
const cardHeight = `calc(140px + ${nameHeight})`;

/** Two square tiles, one above the other, as high as the cards beside them. */
export const Tiles = ({ children }: { children: ReactNode }) => (
  <Box
    sx={{
      display: 'grid',
      gridAutoRows: 'minmax(0, 1fr)',
      gap: 1.5,
      width: 90,
      height: cardHeight,
    }}
  >
    {children}
  </Box>
);

type TileProps = { text: string; onTap: () => void; filled?: boolean; children: ReactNode };

const Tile = ({ text, onTap, filled = false, children }: TileProps) => (
  <ButtonBase
    onClick={onTap}
    sx={{
      flexDirection: 'column',
      gap: 0.5,
      p: 0.5,
      minWidth: 0,
      border: filled ? 0 : 1,
      borderColor: 'divider',
      borderRadius: 4,
      typography: 'small',
      ...(filled && {
        bgcolor: theme => readable(theme, theme.palette.primary.main),
        color: 'background.default',
      }),
    }}
  >
    {children}
    <Box component="span" sx={{ lineHeight: 1.2, overflowWrap: 'anywhere' }}>
      {text}
    </Box>
  </ButtonBase>
);

export const PlayNewItem = ({ isAdding, onTap }: { isAdding: boolean; onTap: () => void }) => {
  const texts = useTexts();
  if (isAdding) return <Loading />;
  return (
    <Tile filled text={texts.text('create_new_play')} onTap={onTap}>
      <Icon name="add" size={32} />
    </Tile>
  );
};

export const PlayReplayItem = ({ play, onTap }: { play: PlayState; onTap: () => void }) => (
  <Tile text={useTexts().text('repeat_play')} onTap={onTap}>
    <BoardGameImage game={play.game} size={36} radius={6} />
  </Tile>
);

export const FinishMettingItem = ({ onTap }: { onTap: () => void }) => (
  <Tile text={useTexts().text('finish')} onTap={onTap}>
    <Icon name="checklist" size={32} />
  </Tile>
);

type PlayLastItemProps = { play: PlayState; meId: number | null; onTap: () => void };

/** A logged play as a card in the colours of its game. */
export function PlayLastItem({ play, meId, onTap }: PlayLastItemProps) {
  const texts = useTexts();
  const { palette } = useTheme();
  const { game, players, playDate, quantity } = play;
  const color = toColor(game.dominantColor) ?? (palette.mode === 'dark' ? grey[800] : grey[300]);
  const isWon = players.some(({ player, winner }) => winner && player.id === meId);
  return (
    <ButtonBase
      onClick={onTap}
      sx={{
        position: 'relative',
        display: 'grid',
        gridTemplate: `1fr ${nameHeight} / 100%`,
        width: 140,
        height: cardHeight,
        borderRadius: 4,
        overflow: 'hidden',
        textAlign: 'left',
        bgcolor: color,
        color: contrastColor(color),
      }}
    >
      <BoardGameImage game={game} radius={0} />
      <Typography
        variant="normal"
        sx={{
          alignSelf: 'center',
          px: 1,
          color: 'inherit',
          lineHeight: 1.25,
          ...twoLines,
        }}
      >
        {noInfoIfIsEmpty(texts, game.name)}
      </Typography>
      <Box sx={{ position: 'absolute', top: 6, right: 6, display: 'flex', gap: 0.5 }}>
        {quantity > 1 && <Chip icon="workspaces">{quantity}</Chip>}
        {isWon && <Chip icon={ResIcons.winner} color={amber[500]} label={texts.text('winner')} />}
      </Box>
      <Box
        sx={{
          position: 'absolute',
          inset: `auto 6px calc(6px + ${nameHeight})`,
          display: 'flex',
          justifyContent: 'space-between',
        }}
      >
        <Chip>{getHumanMinimalDateStringLang(texts, playDate)}</Chip>
        <Chip icon={ResIcons.players} label={texts.withValue('players', players.length)}>
          {players.length}
        </Chip>
      </Box>
    </ButtonBase>
  );
}

type ChipProps = { icon?: IconName; color?: string; label?: string; children?: ReactNode };

/** Dark, so that it can be read on any cover. */
export const Chip = ({ icon, color = '#ffffff', label, children }: ChipProps) => (
  <Box
    component="span"
    {...(label && { role: 'img', 'aria-label': label })}
    sx={{
      display: 'flex',
      alignItems: 'center',
      gap: 0.5,
      height: 22,
      px: 0.75,
      borderRadius: 1.5,
      bgcolor: 'rgb(0 0 0 / 0.7)',
      color,
      fontSize: 12,
    }}
  >
    {icon && <Icon name={icon} size={14} />}
    {children}
  </Box>
);
