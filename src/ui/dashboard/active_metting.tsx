/*
 * Shows the game night under way on the dashboard, with its name, the leading players, the number
 * of plays and a strip of tiles. All data beyond the metting itself comes from PlaysViewModel,
 * whose remaining operations are passed on to the helpers that add a play or finish the metting.
 * The tiles for these two are there from the start, while standings and plays appear as soon as
 * there are plays to show.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { contrastColor } from '#/extensions/color';
import { getQuantityPlays } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { MettingState } from '#/models/metting_state';
import type { PlayerScore } from '#/models/player_score';
import { PlayerState } from '#/models/player_state';
import { ResColors } from '#/res/res_colors';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/dashboard/active_metting.module.css';
import { addPlay } from '#/ui/dashboard/add_play';
import { FinishMettingItem, PlayLastItem, PlayNewItem, Tiles } from '#/ui/dashboard/play_items';
import { PlaysViewModel } from '#/ui/dashboard/viewmodels/plays_view_model';
import { openMetting } from '#/ui/mettings/open_metting';
import { openPlay } from '#/ui/plays_show/open_play';
import { askToFinishMetting } from '#/ui/widgets/competition/metting_actions';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** The game night that is under way: who leads, what was played, and the way to the next play. */
export function ActiveMetting({ metting }: { metting: MettingState }) {
  const app = useApp();
  const { texts } = app;
  // The rest pattern gathers what is not drawn here and hands it on as one object. A value of the
  // view model that should not reach addPlay and askToFinishMetting has to be named before the
  // rest.
  const { playsInMetting, bestPlayers, isAddingPlay, meId, ...operations } =
    useViewModel(PlaysViewModel);
  // playsInMetting has three cases. Null means that there is no list yet, so neither standings nor
  // advice show. An empty list brings the advice beside the tiles. With one play or more, the
  // standings and the count appear above the strip and each play gets a tile in it. Testing for
  // null apart from the length keeps the advice from showing before the plays are known.
  return (
    <Space title={texts.text('active_meeting')}>
      <ButtonBase onClick={() => openMetting(app, metting)} className={css.name}>
        <Typography variant="big" component="span" noWrap>
          {noInfoIfIsEmpty(texts, metting.name)}
        </Typography>
        <Icon name="chevron_right" />
      </ButtonBase>
      {playsInMetting !== null && playsInMetting.length > 0 && (
        <>
          <div className={css.standings}>
            {bestPlayers.map(standing => (
              <Standing key={standing.player.id} standing={standing} />
            ))}
          </div>
          <Typography variant="normal" component="p" align="center" className={css.plays}>
            {texts.replaceText('count_plays_at_metting', '0', getQuantityPlays(playsInMetting))}
          </Typography>
        </>
      )}
      <Strip>
        <Tiles>
          <PlayNewItem isAdding={isAddingPlay} onTap={() => addPlay(app, operations)} />
          <FinishMettingItem onTap={() => askToFinishMetting(app, operations, metting)} />
        </Tiles>
        {playsInMetting?.length === 0 && (
          <Typography variant="normal" align="center" className={css.advice}>
            {texts.text('active_metting_dashboard_msg')}
          </Typography>
        )}
        {playsInMetting?.map(play => (
          <PlayLastItem key={play.id} play={play} meId={meId} onTap={() => openPlay(app, play)} />
        ))}
      </Strip>
    </Space>
  );
}

/**
 * One player of the standings, with avatar, medal, name and score. The position arrives with the
 * standing and is not worked out from the order here, so the medal follows whatever place the view
 * model gave.
 */
function Standing({ standing: { player, score, position } }: { standing: PlayerScore }) {
  const { texts } = useApp();
  const { surface } = useTheme();
  // The colour depends on the place and on the surface of the theme, so it is worked out at each
  // render and set as an inline style. The icon on it takes a contrasting colour derived from the
  // medal, which keeps the two in step when the theme changes.
  const medal = ResColors.getColorByPosition(position, surface);
  return (
    <div className={css.standing}>
      <div className={css.avatar}>
        <PlayerAvatar player={player} size={52} />
        <div className={css.medal} style={{ backgroundColor: medal, color: contrastColor(medal) }}>
          <Icon name={ResIcons.winner} size={14} />
        </div>
      </div>
      <Typography variant="normal" noWrap className={css.player}>
        {PlayerState.getName(texts, player)}
      </Typography>
      <Typography variant="small">{texts.replaceText('count_score', '0', score)}</Typography>
    </div>
  );
}
