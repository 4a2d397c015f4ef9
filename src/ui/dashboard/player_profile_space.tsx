import { Avatar, Box, ButtonBase, Typography } from '@mui/material';
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import { useReading } from '#/app/use_reading';
import { useViewModel } from '#/app/use_view_model';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import {
  hasToAskForMe,
  PlayerProfileViewModel,
} from '#/ui/dashboard/viewmodels/player_profile_view_model';
import { openPlayer } from '#/ui/player_show/open_player';
import { PlayersDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { Meeple } from '#/ui/widgets/players/meeple';

const avatarSize = 64;

/** The owner of the device; until there is one, the way to say who that is. */
export function PlayerProfileSpace() {
  const app = useApp();
  const { texts } = app;
  const { me, bggUsername, countOwnedGames, selectMePlayer } = useViewModel(PlayerProfileViewModel);
  if (me) {
    return (
      <ButtonBase onClick={() => openPlayer(app, me)} sx={{ ...tile, ...button }}>
        <PlayerAvatar player={me} size={avatarSize} />
        <Box sx={{ minWidth: 0 }}>
          <Typography variant="extrabig" component="div" noWrap>
            {PlayerState.getName(texts, me)}
          </Typography>
          <Box sx={{ display: 'flex', flexWrap: 'wrap', columnGap: 1.5 }}>
            <Fact icon={<Icon name={ResIcons.games} size={16} />}>
              {texts.withValue('own', countOwnedGames)}
            </Fact>
            <Fact icon={<Icon name={ResIcons.plays} size={16} />}>
              {texts.replaceText('count_plays', '0', me.countPlays ?? 0)}
            </Fact>
            {bggUsername && <Fact icon={<Meeple size={14} />}>{bggUsername}</Fact>}
          </Box>
        </Box>
      </ButtonBase>
    );
  }
  return <WhoAreYou onSelected={selectMePlayer} />;
}

function WhoAreYou({ onSelected }: { onSelected: (player: PlayerState) => Promise<unknown> }) {
  const { navigator, texts } = useApp();
  const [isToAsk] = useReading(['Player', 'BggChange'], hasToAskForMe);
  if (!isToAsk) return null;
  const choose = async () => {
    const player = await navigator.push(PlayersDialog);
    if (player) await onSelected(player);
  };
  return (
    <ButtonBase onClick={choose} sx={{ ...tile, ...button }}>
      <Avatar sx={{ width: avatarSize, height: avatarSize, bgcolor: 'primary.main' }}>
        <Icon name="account_circle" size={40} />
      </Avatar>
      <Box sx={{ minWidth: 0 }}>
        <Typography variant="extrabig" component="div">
          {texts.text('welcome_back')}
        </Typography>
        <Typography variant="small" component="div">
          {texts.text('select_me_player')}
        </Typography>
      </Box>
    </ButtonBase>
  );
}

const tile = {
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'flex-start',
  gap: 2,
  px: 2,
  py: 1.5,
};

const button = { width: '100%', textAlign: 'left' } as const;

const Fact = ({ icon, children }: { icon: ReactNode; children: ReactNode }) => (
  <Box sx={{ display: 'flex', alignItems: 'center', gap: 0.5, minWidth: 0, typography: 'small' }}>
    {icon}
    <Box component="span" sx={{ overflow: 'hidden', textOverflow: 'ellipsis' }}>
      {children}
    </Box>
  </Box>
);
