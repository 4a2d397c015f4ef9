import { useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengeState } from '#/models/challenge_state';
import { readable } from '#/res/res_theme';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import { Box } from '#/ui/widgets/elements/box';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { twoLines } from '#/ui/widgets/texts/two_lines';

/** What has become of it, or the days that are left. */
export function getStatusText(texts: BoardGamesLocalizations, challenge: ChallengeState): string {
  const status = ChallengeState.getStatus(challenge);
  if (status === 'COMPLETED') return texts.text('challenge_completed');
  if (status === 'FAILED') return texts.text('challenge_failed');
  return ChallengeState.getLabelDiffDays(texts, challenge);
}

type Props = { challenge: ChallengeState; onTap: () => void };

/** A challenge with its goal and how far it is. */
export function ChallengeItem({ challenge, onTap }: Props) {
  const texts = useTexts();
  const color = readable(useTheme(), ChallengeState.getColorStatus(challenge));
  const status = ChallengeState.getStatus(challenge);
  const isOver = status === 'COMPLETED' || status === 'FAILED';
  const goal = ChallengeState.subTitle(texts, challenge);
  const name = noInfoIfIsEmpty(texts, challenge.name);
  return (
    <ListItemButton onClick={onTap} sx={{ gap: 2, px: 2, py: 1.25, minHeight: 76 }}>
      <CircleProgressBackground percentage={challenge.percentage} color={color} />
      <Box sx={{ minWidth: 0 }}>
        <Typography
          variant="headline5"
          component="div"
          sx={{
            ...twoLines,
            fontWeight: 700,
            overflowWrap: 'anywhere',
            ...(status !== 'RUNNING' && { color }),
            ...(isOver && { textDecoration: 'line-through' }),
          }}
        >
          {name}
        </Typography>
        {goal !== name && (
          <Typography variant="normal" component="div">
            {goal}
          </Typography>
        )}
        <Typography variant="small" component="div">
          {getStatusText(texts, challenge)}
        </Typography>
      </Box>
    </ListItemButton>
  );
}
