import { red } from '@mui/material/colors';
import { useTexts } from '#/app/app';
import { getHumanDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { PlayState } from '#/models/play_state';
import { Box } from '#/ui/widgets/elements/box';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { UserAvatarInPlayRow } from '#/ui/widgets/plays/play_badges';
import { Label } from '#/ui/widgets/texts/label';

type Props = { play: PlayState; onTap: (play: PlayState) => void };

/** One play where its game is known already: when, where, and who won. */
export function PlayInGameItem({ play, onTap }: Props) {
  const texts = useTexts();
  const { playDate, quantity, location } = play;
  const line = { display: 'flex', alignItems: 'center', gap: 1, width: '100%' };
  return (
    <ListItemButton
      onClick={() => onTap(play)}
      sx={{
        display: 'grid',
        gridTemplateColumns: '1fr',
        gap: 0.75,
        minHeight: 72,
        px: 2,
        color: 'text.secondary',
      }}
    >
      <Box sx={line}>
        <Typography variant="headline5" component="time" sx={{ flex: 1 }}>
          {getHumanDateStringLang(texts, playDate)}
        </Typography>
        {quantity > 1 && (
          <Typography variant="small">{texts.withValue('quantity', quantity)}</Typography>
        )}
      </Box>
      <Box sx={{ ...line, justifyContent: 'space-between' }}>
        <Box sx={{ minWidth: 0 }}>
          {location && (
            <Label color={toColor(location.color) ?? red[500]} nano>
              {noInfoIfIsEmpty(texts, location.name)}
            </Label>
          )}
        </Box>
        <UserAvatarInPlayRow play={play} />
      </Box>
    </ListItemButton>
  );
}
