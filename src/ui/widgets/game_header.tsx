import { Box, ButtonBase, Typography } from '@mui/material';
import { grey } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { BoardGameImage } from '#/ui/widgets/pictures';
import { BackButton } from '#/ui/widgets/screen';

export const getHeaderColor = (game: GameState): string => toColor(game.dominantColor) ?? grey[500];

/** The height of the bar that stays in sight. */
export const barHeight = 'calc(56px + env(safe-area-inset-top))';

/** It takes no room: what follows begins behind it. */
const bar = {
  position: 'sticky',
  top: 0,
  boxSizing: 'border-box',
  height: barHeight,
  mb: `calc(-1 * ${barHeight})`,
  pt: 'env(safe-area-inset-top)',
  display: 'flex',
  alignItems: 'center',
} as const;

type Props = {
  game: GameState;
  /** The buttons at the end of the bar. */
  actions?: ReactNode;
  /** On the game's own page the cover has the whole width, below the buttons. */
  large?: boolean;
  /** What a tap on the cover leads to. */
  onTap?: () => void;
  /** Stands below the cover. */
  children?: ReactNode;
};

/**
 * The cover on the game's own colour. When it scrolls away, the bar behind it shows, which has the
 * game's name; the buttons stay above both.
 */
export function GameHeader({ game, actions, large = false, onTap, children }: Props) {
  const { navigator } = useApp();
  const color = getHeaderColor(game);
  const front = contrastColor(color);
  return (
    <>
      <Box sx={{ ...bar, zIndex: 3, justifyContent: 'space-between', px: 0.5, color: front }}>
        <BackButton onPressed={() => navigator.pop()} />
        <Box sx={{ display: 'flex' }}>{actions}</Box>
      </Box>
      <Box aria-hidden sx={{ ...bar, zIndex: 1, px: 7, bgcolor: color }}>
        <Typography variant="title" noWrap sx={{ color: front }}>
          {game.name}
        </Typography>
      </Box>
      <Box
        sx={{
          position: 'relative',
          zIndex: 2,
          display: 'grid',
          placeItems: 'center',
          alignContent: 'center',
          gap: 1,
          height: `calc(${large ? 260 : 160}px + env(safe-area-inset-top))`,
          boxSizing: 'border-box',
          pt: `calc(${large ? 48 : 0}px + env(safe-area-inset-top))`,
          bgcolor: color,
          overflow: 'hidden',
        }}
      >
        <Box sx={backdrop}>
          <BoardGameImage game={game} radius={0} />
        </Box>
        <Cover game={game} large={large} onTap={onTap} />
        {children && <Box sx={{ position: 'relative' }}>{children}</Box>}
      </Box>
    </>
  );
}

/** The cover again, out of focus. It fades into the colour that goes on behind the page's corners. */
const backdrop = {
  position: 'absolute',
  inset: '-24px -24px 0',
  opacity: 0.3,
  filter: 'blur(12px)',
  maskImage: 'linear-gradient(black 40%, transparent 90%)',
} as const;

/** As wide as the picture is at that height, as long as the buttons beside it have room. */
const Cover = ({
  game,
  large,
  onTap,
}: {
  game: GameState;
  large: boolean;
  onTap: (() => void) | undefined;
}) => {
  const { widthImage, heightImage } = game;
  return (
    <Box
      {...(onTap && { component: ButtonBase, 'aria-label': game.name, onClick: onTap })}
      sx={{
        position: 'relative',
        height: large ? 168 : 120,
        aspectRatio: widthImage && heightImage ? `${widthImage} / ${heightImage}` : '1',
        maxWidth: `calc(100% - ${large ? 32 : 208}px)`,
        borderRadius: 2,
        boxShadow: 4,
      }}
    >
      <BoardGameImage game={game} />
    </Box>
  );
};
