import { useTexts } from '#/app/app';
import { contrastColor, manipulateColor } from '#/extensions/color';
import { Box } from '#/ui/widgets/elements/box';

type Props = {
  plays: number;
  wins: number;
  /** The player's colour. */
  color: string;
};

/** How many of a player's plays were won. */
export const BarPlaysBackground = ({ plays, wins, color }: Props) => {
  const texts = useTexts();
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
        typography: 'normal',
        color: contrastColor(color),
        background: `linear-gradient(to right, ${dark} ${filled}%, ${color} ${filled}%)`,
      }}
    >
      <span>{texts.replaceText('count_wins', '0', wins)}</span>
      <span>{texts.replaceText('count_plays', '0', plays)}</span>
    </Box>
  );
};
