import { Box, Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import { contrastColor, manipulateColor } from '#/extensions/color';
import { toLowerCaseByLang } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';

type Props = {
  plays: number;
  wins: number;
  /** The player's colour. */
  color: string;
};

/** How many of a player's plays were won. */
export const BarPlaysBackground = ({ plays, wins, color }: Props) => {
  const filled = plays === 0 ? 0 : (wins * 100) / plays;
  const dark = manipulateColor(color, 0.8);
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        justifyContent: 'space-between',
        height: 32,
        px: 2,
        borderRadius: 4,
        color: contrastColor(color),
        background: `linear-gradient(to right, ${dark} ${filled}%, ${color} ${filled}%)`,
      }}
    >
      <Count value={wins} of="win" />
      <Count value={plays} of="plays" />
    </Box>
  );
};

function Count({ value, of }: { value: number; of: TextKey }) {
  const texts = useTexts();
  return (
    <Typography variant="normal" sx={{ color: 'inherit' }}>
      {value}{' '}
      <Typography variant="nano" sx={{ color: 'inherit' }}>
        {toLowerCaseByLang(texts, texts.text(of))}
      </Typography>
    </Typography>
  );
}
