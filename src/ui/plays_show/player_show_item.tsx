import { Typography } from '@mui/material';
import { amber } from '@mui/material/colors';
import { useTexts } from '#/app/app';
import type { PlayerPosition } from '#/extensions/players_plays_state_list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { ResColors } from '#/res/res_colors';
import { ResultItem } from '#/ui/plays_show/result_item';
import { PlayerAvatar } from '#/ui/widgets/avatars';
import { Icon } from '#/ui/widgets/icon';
import { Meeple } from '#/ui/widgets/meeple';

type Props = {
  playerPosition: PlayerPosition;
  hasPlace: boolean;
  onTap: () => void;
  onWinnerTap: (winner: boolean) => void;
  onScoreTap: () => void;
};

/** How one player did. */
export function PlayerShowItem({ playerPosition, hasPlace, ...taps }: Props) {
  const texts = useTexts();
  const { player: result, position } = playerPosition;
  const name = noInfoIfIsEmpty(texts, PlayerState.getName(texts, result.player));
  return (
    <ResultItem
      name={name}
      place={hasPlace ? position : null}
      avatar={<PlayerAvatar player={result.player} size={48} />}
      winner={result.winner ?? false}
      score={result.score}
      {...taps}
    >
      <Typography
        variant="headline5"
        component="span"
        sx={{ display: 'flex', alignItems: 'center', gap: 0.5 }}
      >
        <PawnColor name={result.color} />
        {result.startPlayer && <StartPlayerMark />}
        <span style={{ overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' }}>
          {name}
        </span>
      </Typography>
    </ResultItem>
  );
}

/** Nothing when the words that the user wrote are none of the colours. */
export function PawnColor({ name }: { name: string | null }) {
  const color = ResColors.getMeepleColorByName(useTexts(), name ?? '');
  return color && <Meeple size={18} color={color.color} label={color.name} outlined />;
}

export function StartPlayerMark() {
  const texts = useTexts();
  return (
    <span role="img" aria-label={texts.text('start_player')} style={{ display: 'flex' }}>
      <Icon name="flag" size={20} color={amber[700]} />
    </span>
  );
}
