import { useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { LeagueState } from '#/models/league_state';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupGames } from '#/ui/widgets/players/grouped_avatars';
import { Label } from '#/ui/widgets/texts/label';

export const leagueItemHeight = 180;

/** A league as a card in the colours of its first game. */
export function LeagueItem({ league, onTap }: { league: LeagueState; onTap: () => void }) {
  const texts = useTexts();
  const { palette } = useTheme();
  const { name, games, percentage, completed } = league;
  const [first] = games;
  const color = toColor(first?.dominantColor ?? null) ?? palette.primary.main;
  const front = contrastColor(color);
  return (
    <ButtonBase
      onClick={onTap}
      sx={{
        isolation: 'isolate',
        width: '100%',
        height: leagueItemHeight,
        flexDirection: 'column',
        gap: 1.5,
        px: 2,
        borderRadius: 3,
        overflow: 'hidden',
        bgcolor: color,
        color: front,
      }}
    >
      {(first?.urlImage || first?.urlThumb) && (
        <Box sx={{ position: 'absolute', inset: 0, zIndex: -1, opacity: 0.3 }}>
          <BoardGameImage game={first} radius={0} />
        </Box>
      )}
      <Box component="span" sx={{ maxWidth: '100%' }}>
        <Label color={front} padding={6}>
          <Box component="span" sx={{ ...(completed && { textDecoration: 'line-through' }) }}>
            {noInfoIfIsEmpty(texts, name)}
          </Box>
        </Label>
      </Box>
      <CircleProgressBackground
        percentage={percentage}
        size={48}
        color={front}
        backgroundColor={color}
        textColor={front}
      />
      {games.length > 0 && (
        <GroupGames games={games} size={40} style="LINE" overlap={0.8} borderColor={color} />
      )}
    </ButtonBase>
  );
}
