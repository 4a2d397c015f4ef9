import { Box, Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import type { PlayerPosition } from '#/extensions/players_plays_state_list';
import { TeamState } from '#/models/team_state';
import { PawnColor, StartPlayerMark } from '#/ui/plays_show/player_show_item';
import { ResultItem } from '#/ui/plays_show/result_item';
import { TeamAvatar } from '#/ui/widgets/grouped_avatars';

type Props = {
  team: TeamState;
  /** Its players, the best one first, who stands for the whole team. */
  positions: readonly PlayerPosition[];
  hasPlace: boolean;
  onTap: () => void;
  onWinnerTap: (winner: boolean) => void;
  onScoreTap: () => void;
};

/** How one team did. */
export function TeamShowItem({ team, positions, hasPlace, ...taps }: Props) {
  const texts = useTexts();
  const [lead] = positions;
  if (!lead) return null;
  const { position, player: result } = lead;
  const name = texts.replaceText('team_number', '%%NUMBER%%', team.team);
  return (
    <ResultItem
      name={name}
      place={hasPlace ? position : null}
      avatar={<TeamAvatar team={team} size={48} />}
      winner={result.winner ?? false}
      // Teams often have no points at all, and are stored with 0.
      score={result.score && result.score > 0 ? result.score : null}
      {...taps}
    >
      <Typography
        variant="headline5"
        component="span"
        sx={{ display: 'flex', alignItems: 'center', gap: 0.5 }}
      >
        <PawnColor name={result.color} />
        {result.startPlayer && <StartPlayerMark />}
        {name}
      </Typography>
      <Box
        component="span"
        sx={{
          typography: 'small',
          display: '-webkit-box',
          WebkitBoxOrient: 'vertical',
          WebkitLineClamp: 2,
          overflow: 'hidden',
        }}
      >
        {TeamState.getName(texts, team)}
      </Box>
    </ResultItem>
  );
}
