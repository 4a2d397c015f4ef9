import { useTheme } from '@mui/material';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { contrastColor } from '#/extensions/color';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { MettingState } from '#/models/metting_state';
import type { PlayerScore } from '#/models/player_score';
import { PlayerState } from '#/models/player_state';
import { ResColors } from '#/res/res_colors';
import { ResIcons } from '#/res/res_icons';
import { addPlay } from '#/ui/dashboard/add_play';
import { FinishMettingItem, PlayLastItem, PlayNewItem, Tiles } from '#/ui/dashboard/play_items';
import { PlaysViewModel } from '#/ui/dashboard/viewmodels/plays_view_model';
import { openMetting } from '#/ui/mettings/open_metting';
import { openPlay } from '#/ui/plays_show/open_play';
import { askToFinishMetting } from '#/ui/widgets/competition/metting_actions';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** The game night that is under way: who leads, what was played, and the way to the next play. */
export function ActiveMetting({ metting }: { metting: MettingState }) {
  const app = useApp();
  const { texts } = app;
  const { playsInMetting, bestPlayers, isAddingPlay, meId, ...operations } =
    useViewModel(PlaysViewModel);
  return (
    <Space title={texts.text('active_meeting')}>
      <ButtonBase
        onClick={() => openMetting(app, metting)}
        sx={{ width: '100%', minHeight: 48, px: 2, mb: 1, justifyContent: 'space-between' }}
      >
        <Typography variant="big" component="span" noWrap>
          {noInfoIfIsEmpty(texts, metting.name)}
        </Typography>
        <Icon name="chevron_right" />
      </ButtonBase>
      {playsInMetting.length > 0 && (
        <>
          <Box sx={{ display: 'flex', justifyContent: 'center', gap: 1, px: 2, pb: 1 }}>
            {bestPlayers.map(standing => (
              <Standing key={standing.player.id} standing={standing} />
            ))}
          </Box>
          <Typography variant="normal" component="p" align="center" sx={{ m: 0, mb: 1.5 }}>
            {texts.replaceText('count_plays_at_metting', '0', playsInMetting.length)}
          </Typography>
        </>
      )}
      <Strip>
        <Tiles>
          <PlayNewItem isAdding={isAddingPlay} onTap={() => addPlay(app, operations)} />
          <FinishMettingItem onTap={() => askToFinishMetting(app, operations, metting)} />
        </Tiles>
        {playsInMetting.length === 0 && (
          <Typography variant="normal" align="center" sx={{ alignSelf: 'center', width: 220 }}>
            {texts.text('active_metting_dashboard_msg')}
          </Typography>
        )}
        {playsInMetting.map(play => (
          <PlayLastItem key={play.id} play={play} meId={meId} onTap={() => openPlay(app, play)} />
        ))}
      </Strip>
    </Space>
  );
}

function Standing({ standing: { player, score, position } }: { standing: PlayerScore }) {
  const { texts } = useApp();
  const { palette } = useTheme();
  const medal = ResColors.getColorByPosition(position, palette.background.default);
  return (
    <Box sx={{ display: 'grid', justifyItems: 'center', width: 104, minWidth: 0 }}>
      <Box sx={{ position: 'relative' }}>
        <PlayerAvatar player={player} size={52} />
        <Box
          sx={{
            position: 'absolute',
            top: -4,
            right: -8,
            display: 'flex',
            p: 0.5,
            borderRadius: '50%',
            bgcolor: medal,
            color: contrastColor(medal),
          }}
        >
          <Icon name={ResIcons.winner} size={14} />
        </Box>
      </Box>
      <Typography variant="normal" noWrap sx={{ maxWidth: '100%', fontWeight: 700 }}>
        {PlayerState.getName(texts, player)}
      </Typography>
      <Typography variant="small">{texts.replaceText('count_score', '0', score)}</Typography>
    </Box>
  );
}
