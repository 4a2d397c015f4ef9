import { alpha, useTheme } from '@mui/material';
import { amber } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { toPlace } from '#/extensions/int';
import { ResColors } from '#/res/res_colors';
import { getName, type Standing } from '#/ui/widgets/competition/viewmodels/standings';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { WinnerAvatar } from '#/ui/widgets/players/avatars';
import { Meeple } from '#/ui/widgets/players/meeple';

/** The avatar says who has won, the points open the keypad, and the rest opens all other facts. */
export type ResultTaps = {
  onWinnerTap: (winner: boolean) => void;
  onScoreTap: () => void;
  onTap: () => void;
};

type Props = ResultTaps & {
  standing: Standing;
  hasPlace: boolean;
  score: number | null;
  avatar: ReactNode;
  /** Stands below the name. */
  children: ReactNode;
};

/** How a player or a team did. */
export function ResultItem({ standing, hasPlace, score, avatar, children, ...taps }: Props) {
  const texts = useTexts();
  const name = getName(texts, standing);
  const winner = standing.result.winner ?? false;
  const place = hasPlace ? standing.place : null;
  return (
    <Box
      component="li"
      sx={{
        display: 'flex',
        alignItems: 'center',
        minHeight: 68,
        mx: 1,
        my: 0.5,
        borderRadius: 3,
        transition: 'background-color 300ms',
        ...(winner && { bgcolor: alpha(amber[500], 0.16) }),
      }}
    >
      <ButtonBase
        role="checkbox"
        aria-checked={winner}
        aria-label={texts.withValue('winner', name)}
        onClick={() => taps.onWinnerTap(!winner)}
        sx={{ position: 'relative', p: 1, borderRadius: 3 }}
      >
        {avatar}
        <Box component="span" sx={{ position: 'absolute', top: 2, right: 0 }}>
          <WinnerAvatar winner={winner} size={24} />
        </Box>
      </ButtonBase>
      <ButtonBase
        onClick={taps.onTap}
        sx={{
          flex: 1,
          minWidth: 0,
          minHeight: 60,
          gap: 1,
          px: 1,
          justifyContent: 'start',
          textAlign: 'left',
          borderRadius: 2,
        }}
      >
        {place !== null && <PlaceLabel place={place} />}
        <Box component="span" sx={{ flex: 1, minWidth: 0 }}>
          <Typography
            variant="headline5"
            component="span"
            sx={{
              display: 'flex',
              alignItems: 'center',
              gap: 0.5,
              ...(winner && { fontWeight: 700 }),
            }}
          >
            <Marks standing={standing} />
            <span style={{ overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' }}>
              {name}
            </span>
          </Typography>
          {children}
        </Box>
      </ButtonBase>
      <ButtonBase
        aria-label={texts.withValue('score', `${name}${score === null ? '' : `, ${score}`}`)}
        onClick={taps.onScoreTap}
        sx={{ minWidth: 72, minHeight: 60, borderRadius: 2 }}
      >
        <Pill place={score === null ? null : place} width={60}>
          {score === null ? (
            <Icon name="dialpad" size={18} />
          ) : (
            texts.replaceText('count_score', '0', score)
          )}
        </Pill>
      </ButtonBase>
    </Box>
  );
}

/** The colour played, unless it is none of the common ones, and who began. */
function Marks({ standing: { result } }: { standing: Standing }) {
  const texts = useTexts();
  const color = ResColors.getMeepleColorByName(texts, result.color ?? '');
  return (
    <>
      {color && <Meeple size={18} color={color.color} label={color.name} outlined />}
      {result.startPlayer && (
        <span role="img" aria-label={texts.text('start_player')} style={{ display: 'flex' }}>
          <Icon name="flag" size={20} color={amber[700]} />
        </span>
      )}
    </>
  );
}

function PlaceLabel({ place }: { place: number }) {
  return (
    <Pill place={place} width={36}>
      {toPlace(useTexts(), place)}
    </Pill>
  );
}

type PillProps = { place: number | null; width: number; children: ReactNode };

/** Gold, silver, bronze, or an outline. */
function Pill({ place, width, children }: PillProps) {
  const { palette } = useTheme();
  const color = ResColors.getColorByPosition(place ?? 0, palette.background.default);
  return (
    <Box
      component="span"
      sx={{
        typography: 'small',
        display: 'inline-grid',
        placeItems: 'center',
        flexShrink: 0,
        boxSizing: 'border-box',
        minWidth: width,
        height: 28,
        px: 0.75,
        borderRadius: 4,
        border: 1,
        borderColor: place !== null && place <= 3 ? color : 'divider',
        bgcolor: color,
        color: contrastColor(color),
        whiteSpace: 'nowrap',
        fontVariantNumeric: 'tabular-nums',
      }}
    >
      {children}
    </Box>
  );
}
