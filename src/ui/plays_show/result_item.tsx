import { Box, ButtonBase, useTheme } from '@mui/material';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ResColors } from '#/res/res_colors';
import { WinnerAvatar } from '#/ui/widgets/avatars';
import { Icon } from '#/ui/widgets/icon';

type Props = {
  name: string;
  /** null as long as nobody has a result: everybody would be first. */
  place: number | null;
  avatar: ReactNode;
  winner: boolean;
  score: number | null;
  children: ReactNode;
  onTap: () => void;
  onWinnerTap: (winner: boolean) => void;
  onScoreTap: () => void;
};

/**
 * A line of a play's result. It has three places to tap: the avatar says who won, the points open
 * the keypad, and the rest opens all that can be said of the result.
 */
export function ResultItem({
  name,
  place,
  avatar,
  winner,
  score,
  children,
  onTap,
  onWinnerTap,
  onScoreTap,
}: Props) {
  const texts = useTexts();
  return (
    <Box component="li" sx={{ display: 'flex', alignItems: 'center', minHeight: 68, pr: 1 }}>
      <ButtonBase
        role="checkbox"
        aria-checked={winner}
        aria-label={`${texts.text('winner')}: ${name}`}
        onClick={() => onWinnerTap(!winner)}
        sx={{ position: 'relative', p: 1, pl: 2, borderRadius: 2 }}
      >
        {avatar}
        <Box component="span" sx={{ position: 'absolute', top: 4, right: 2 }}>
          <WinnerAvatar winner={winner} size={24} />
        </Box>
      </ButtonBase>
      <ButtonBase
        onClick={onTap}
        sx={{
          flex: 1,
          minWidth: 0,
          minHeight: 56,
          gap: 1,
          px: 1,
          justifyContent: 'start',
          textAlign: 'left',
          borderRadius: 2,
        }}
      >
        {place !== null && <PlaceLabel place={place} />}
        <Box component="span" sx={{ minWidth: 0, flex: 1 }}>
          {children}
        </Box>
      </ButtonBase>
      <ScoreButton name={name} place={place} score={score} onTap={onScoreTap} />
    </Box>
  );
}

const placeNames: readonly TextKey[] = ['first_number', 'second_number', 'third_number'];

function PlaceLabel({ place }: { place: number }) {
  const texts = useTexts();
  const name = placeNames[place - 1];
  return (
    <Box component="span" sx={{ typography: 'small', ...usePlaceColors(place), ...pill, px: 0.75 }}>
      {name ? texts.text(name) : place}
    </Box>
  );
}

function ScoreButton({
  name,
  place,
  score,
  onTap,
}: {
  name: string;
  place: number | null;
  score: number | null;
  onTap: () => void;
}) {
  const texts = useTexts();
  const colors = usePlaceColors(place);
  return (
    <ButtonBase
      aria-label={`${texts.text('score')}: ${name}${score === null ? '' : `, ${score}`}`}
      onClick={onTap}
      sx={{ minWidth: 72, minHeight: 56, borderRadius: 2 }}
    >
      <Box
        component="span"
        sx={{
          typography: 'small',
          ...(score === null ? emptyScore : colors),
          ...pill,
          minWidth: 60,
          height: 30,
          px: 1,
        }}
      >
        {score === null ? (
          <Icon name="dialpad" size={18} />
        ) : (
          texts.replaceText('count_score', '0', score)
        )}
      </Box>
    </ButtonBase>
  );
}

const pill = {
  display: 'inline-grid',
  placeItems: 'center',
  boxSizing: 'border-box',
  flexShrink: 0,
  borderRadius: 4,
  whiteSpace: 'nowrap',
  fontVariantNumeric: 'tabular-nums',
} as const;

const emptyScore = { border: 1, borderColor: 'divider', color: 'text.secondary' };

function usePlaceColors(place: number | null) {
  const { palette } = useTheme();
  const color = ResColors.getColorByPosition(place ?? 0, palette.background.default);
  return { bgcolor: color, color: contrastColor(color) };
}
