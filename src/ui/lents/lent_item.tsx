import { useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { LentState } from '#/models/lent_state';
import { Box } from '#/ui/widgets/elements/box';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

type Props = { lent: LentState; onTap: (lent: LentState) => void };

/** A game that is with somebody else, and since when. */
export function LentItem({ lent, onTap }: Props) {
  const texts = useTexts();
  const { palette } = useTheme();
  const { game, name, date } = lent;
  return (
    <ListItemButton onClick={() => onTap(lent)} sx={{ gap: 2, px: 2, py: 1 }}>
      <BoardGameImage game={game} size={60} />
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Typography variant="headline5" component="div" noWrap>
          {noInfoIfIsEmpty(texts, game.name)}
        </Typography>
        <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, mt: 0.5 }}>
          <Typography variant="small" component="div" noWrap>
            {texts.replaceText('game_lent_to', '%name%', name)}
          </Typography>
          {date && (
            <Box sx={{ flexShrink: 0 }}>
              <Label nano color={palette.primary.main}>
                {getHumanMinimalDateStringLang(texts, date, { addYearWhenIsNecessary: true })}
              </Label>
            </Box>
          )}
        </Box>
      </Box>
    </ListItemButton>
  );
}
