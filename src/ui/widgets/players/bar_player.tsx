import { useTheme } from '@mui/material';
import { grey } from '@mui/material/colors';
import { useTexts } from '#/app/app';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { BarProgressBackground } from '#/ui/widgets/decoration/bar_progress_background';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** What a player's wins are compared with: those of the best player, or the player's own plays. */
export type BarPlayerType = 'MAX_WIN' | 'WINNING_PERCENT';

type Props = {
  player: PlayerState;
  plays: number;
  wins: number;
  /** The wins of the best player in the list. */
  maxWins: number;
  type: BarPlayerType;
};

/** A row in a ranking of players by their wins. */
export function BarPlayer({ player, plays, wins, maxWins, type }: Props) {
  const texts = useTexts();
  const { palette } = useTheme();
  const color = toColor(player.color)?.slice(0, 7) ?? grey[500];
  const all = type === 'MAX_WIN' ? maxWins : plays;
  return (
    <Box sx={{ maxWidth: 416, p: 1 }}>
      <Typography variant="small" noWrap component="div" sx={{ pl: 7 }}>
        {PlayerState.getName(texts, player)}
      </Typography>
      <Box sx={{ position: 'relative', pl: '40px', py: 0.5 }}>
        <BarProgressBackground
          height={16}
          percentage={all === 0 ? 0 : (wins * 100) / all}
          color={color}
          backgroundColor={`${color}1e`}
        />
        <Box sx={{ position: 'absolute', left: 0, top: '50%', translate: '0 -50%' }}>
          <PlayerAvatar
            player={player}
            size={48}
            borderColor={palette.background.default}
            borderWidth={4}
          />
        </Box>
      </Box>
      <Typography variant="nano" component="div" sx={{ pl: 7 }}>
        {type === 'MAX_WIN'
          ? texts.replaceText('count_wins', '0', wins)
          : texts.replaceSomeText('win_by_plays', { '%%WIN_PLAYS%%': wins, '%%PLAYS%%': plays })}
      </Typography>
    </Box>
  );
}
