import { green, red } from '@mui/material/colors';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { MettingState } from '#/models/metting_state';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

type Props = {
  metting: MettingState;
  isAddingPlay: boolean;
  onTap: () => void;
  onCreatePlay: () => void;
  onFinish: () => void;
};

/** The game night that is under way, with what is done there all the time. */
export function ActiveMettingItem({ metting, isAddingPlay, onTap, onCreatePlay, onFinish }: Props) {
  const texts = useTexts();
  return (
    <Box
      sx={{
        display: 'grid',
        gridTemplateColumns: 'minmax(0, 1fr)',
        justifyItems: 'center',
        gap: 1.5,
        m: 2,
        mb: 0,
        pb: 2,
        borderRadius: 4,
        border: 2,
        borderColor: green[500],
      }}
    >
      <ButtonBase
        onClick={onTap}
        sx={{
          flexDirection: 'column',
          gap: 0.5,
          width: '100%',
          pt: 2,
          px: 2,
          borderRadius: 4,
        }}
      >
        <GroupPlayersAvatar players={metting.players} size={72} />
        <Typography variant="small" component="span">
          {texts.text('active_meeting')} |{' '}
          {texts.replaceText('count_games', '0', metting.games.length)}
        </Typography>
        <Typography variant="big" component="span" noWrap sx={{ maxWidth: '100%' }}>
          {noInfoIfIsEmpty(texts, metting.name)}
        </Typography>
      </ButtonBase>
      <Box sx={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'center', gap: 1, px: 1 }}>
        <ActionButtonDialog
          selected
          color={green[500]}
          loading={isAddingPlay}
          text={texts.text('create_play')}
          onPressed={onCreatePlay}
        />
        <ActionButtonDialog color={red[500]} text={texts.text('finish')} onPressed={onFinish} />
      </Box>
    </Box>
  );
}
