import { useTheme } from '@mui/material';
import { amber } from '@mui/material/colors';
import { useTexts } from '#/app/app';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/**
 * A player and what earned the place: "Wins: 12". Several can share a place, and as long as nobody has
 * anything there is none.
 */
export type PodiumItem = Readonly<{ player: PlayerState; place: number | null; value: string }>;

/** Ranked players, best first: three on the podium and the others below, or just a list of two. */
export function Podium({ items }: { items: readonly PodiumItem[] }) {
  const [first, second, third, ...others] = items;
  if (!first || !second || !third) return items.map(item => <Row key={item.player.id} {...item} />);
  return (
    <>
      <Box sx={{ display: 'flex', justifyContent: 'center', gap: 2 }}>
        {[second, first, third].map(item => (
          <Step key={item.player.id} {...item} />
        ))}
      </Box>
      <Box sx={{ mt: 4 }}>
        {others.map(item => (
          <Row key={item.player.id} {...item} />
        ))}
      </Box>
    </>
  );
}

function Step({ player, place, value }: PodiumItem) {
  const isFirst = place === 1;
  return (
    <Box
      sx={{
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        gap: 0.75,
        width: 96,
        pt: isFirst ? 0 : 10,
      }}
    >
      <Place>{place}</Place>
      {isFirst && <Icon name={ResIcons.winner} color={amber[500]} />}
      <PlayerAvatar player={player} size={isFirst ? 80 : 60} />
      <Typography variant="small" align="center" noWrap sx={{ width: '100%' }}>
        {PlayerState.getName(useTexts(), player)}
      </Typography>
      <Value>{value}</Value>
    </Box>
  );
}

const Row = ({ player, place, value }: PodiumItem) => (
  <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, px: 3, py: 1.5 }}>
    <Place>{place}</Place>
    <PlayerAvatar player={player} size={50} />
    <Typography variant="small" sx={{ flex: 1, minWidth: 0, overflowWrap: 'anywhere' }}>
      {PlayerState.getName(useTexts(), player)}
    </Typography>
    <Value>{value}</Value>
  </Box>
);

const Place = ({ children }: { children: number | null }) => (
  <Typography variant="big" sx={{ fontWeight: 700, minWidth: '1.2em', textAlign: 'center' }}>
    {children}
  </Typography>
);

const Value = ({ children }: { children: string }) => (
  <Typography variant="normal" noWrap sx={{ color: readable(useTheme(), amber[500]) }}>
    {children}
  </Typography>
);
