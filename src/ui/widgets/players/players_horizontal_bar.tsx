import { grey } from '@mui/material/colors';
import { useTexts } from '#/app/app';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { Box } from '#/ui/widgets/elements/box';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

export type PlayerValues = Readonly<{ player: PlayerState; value: number }>;

const height = 32;

/** Each player's part of a total, side by side. Even the smallest part has room for its player. */
export function PlayersHorizontalBar({ values }: { values: readonly PlayerValues[] }) {
  const texts = useTexts();
  const summary = values.map(
    ({ player, value }) => `${PlayerState.getName(texts, player)}: ${value}`,
  );
  return (
    <Box
      role="img"
      aria-label={summary.join(', ')}
      sx={{
        display: 'flex',
        width: '100%',
        maxWidth: 400,
        height,
        mx: 'auto',
        isolation: 'isolate',
      }}
    >
      {values.map(({ player, value }) => (
        <Box
          key={player.id}
          title={`${PlayerState.getName(texts, player)}: ${value}`}
          sx={{
            position: 'relative',
            flex: `${value} 1 0`,
            minWidth: `min(${height}px, (100% - ${height}px) / ${values.length - 1})`,
            '&:last-child': { minWidth: height },
            // It reaches below the rounded start of the next part.
            '&::before': {
              content: '""',
              position: 'absolute',
              inset: `0 -${height / 2}px 0 0`,
              borderRadius: `${height / 2}px`,
              bgcolor: toColor(player.color) ?? grey[500],
            },
            '&:last-child::before': { right: 0 },
          }}
        >
          <Box sx={{ position: 'relative', width: height }}>
            <PlayerAvatar player={player} size={height} borderWidth={2} />
          </Box>
        </Box>
      ))}
    </Box>
  );
}
