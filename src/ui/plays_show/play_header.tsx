import { Box, Typography } from '@mui/material';
import { grey } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { useClose } from '#/app/entry';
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

/**
 * The cover on the game's own colour. When it scrolls away, the bar behind it shows, which has the
 * game's name; the buttons stay above both.
 */
export function PlayHeader({ game, actions }: { game: GameState; actions: ReactNode }) {
  const close = useClose();
  const color = getHeaderColor(game);
  const front = contrastColor(color);
  return (
    <>
      <Box sx={{ ...bar, zIndex: 3, justifyContent: 'space-between', px: 0.5, color: front }}>
        <BackButton onPressed={() => close()} />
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
          height: 'calc(160px + env(safe-area-inset-top))',
          boxSizing: 'border-box',
          pt: 'env(safe-area-inset-top)',
          bgcolor: color,
          overflow: 'hidden',
        }}
      >
        <Box sx={{ position: 'absolute', inset: -24, opacity: 0.3, filter: 'blur(12px)' }}>
          <BoardGameImage game={game} radius={0} />
        </Box>
        <Cover game={game} />
      </Box>
    </>
  );
}

/** As wide as the picture is at that height, as long as the buttons beside it have room. */
const Cover = ({ game }: { game: GameState }) => {
  const { widthImage, heightImage } = game;
  return (
    <Box
      sx={{
        position: 'relative',
        height: 120,
        aspectRatio: widthImage && heightImage ? `${widthImage} / ${heightImage}` : '1',
        maxWidth: 'calc(100% - 208px)',
        borderRadius: 2,
        boxShadow: 4,
      }}
    >
      <BoardGameImage game={game} />
    </Box>
  );
};
