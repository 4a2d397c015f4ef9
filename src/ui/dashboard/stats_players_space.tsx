/*
 * Shows two players next to each other, each with a ring for the share of plays won and the counts
 * of wins, losses and plays. The pair comes from the view model. A tap on a name opens the player
 * dialog, and the choice goes back through setUser with the side it was made for, 0 or 1. A tap on
 * the avatar opens that player's own page instead.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { grey } from '#/res/hues';
import { ResIcons } from '#/res/res_icons';
import { readable } from '#/res/res_theme';
import css from '#/ui/dashboard/stats_players_space.module.css';
import {
  type Rival,
  StatsPlayersViewModel,
} from '#/ui/dashboard/viewmodels/stats_players_view_model';
import { openPlayer } from '#/ui/player_show/open_player';
import { PlayersDialog } from '#/ui/widgets/dialog/late_dialogs';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Space } from '#/ui/widgets/frames/space';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** Two players side by side: how often each of them played and won. */
export function StatsPlayersSpace() {
  const { navigator, texts } = useApp();
  const { rivals, setUser } = useViewModel(StatsPlayersViewModel);
  // Nothing is drawn while there is no pair; below this line both sides can be read without a
  // check.
  if (!rivals) return null;
  const choose = async (side: 0 | 1) => {
    const player = await navigator.push(PlayersDialog);
    // A dialog that closes without a player leaves the side as it was.
    if (player) await setUser(side, player);
  };
  return (
    <Space title={texts.text('players_stats')}>
      <div className={css.rivals}>
        <RivalView rival={rivals[0]} onChoose={() => choose(0)} />
        <RivalView rival={rivals[1]} onChoose={() => choose(1)} />
      </div>
    </Space>
  );
}

function RivalView({ rival, onChoose }: { rival: Rival; onChoose: () => void }) {
  const app = useApp();
  const { texts } = app;
  const theme = useTheme();
  // Every play that is not a win is shown as lost: 10 plays with 4 wins give 6 lost and a ring
  // filled to 0.4. Without plays the share is set to 0, as 0 / 0 would be NaN.
  const { player, plays, wins, leftOut } = rival;
  // A player whose colour gives no result gets grey, which passes through readable like the
  // others.
  const color = readable(theme, toColor(player.color) ?? grey[500]);
  const name = PlayerState.getName(texts, player);
  return (
    <div className={css.rival}>
      <ButtonBase
        aria-label={texts.withValue('select_player', name)}
        onClick={onChoose}
        className={css.name}
      >
        <Typography variant="headline5" noWrap>
          {name}
        </Typography>
        <Icon name="arrow_drop_down" />
      </ButtonBase>
      <ButtonBase aria-label={name} onClick={() => openPlayer(app, player)} className={css.avatar}>
        <WinsRing share={plays === 0 ? 0 : wins / plays} color={color} />
        <PlayerAvatar player={player} size={72} />
      </ButtonBase>
      <div className={clsx('headline5', css.wins)} style={{ color }}>
        <Icon name={ResIcons.winner} size={20} />
        {texts.withValue('win', wins)}
      </div>
      <Typography variant="small">{texts.withValue('lost', plays - wins)}</Typography>
      <Typography variant="small">{texts.replaceText('count_plays', '0', plays)}</Typography>
      {leftOut > 0 && (
        <Typography variant="small" align="center">
          {texts.replaceText('count_plays_no_in_stats', '0', leftOut)}
        </Typography>
      )}
    </div>
  );
}

/**
 * A pathLength of 1 lets the dash be given as a share: "0.25 1" draws a quarter of the circle, and
 * the gap of 1 covers the rest. A circle begins at three o'clock, so the svg is turned by -90
 * degrees to begin at the top.
 */
const ring = { cx: 60, cy: 60, r: 50, pathLength: 1 };

/** The wins are the strong part of the ring. */
const WinsRing = ({ share, color }: { share: number; color: string }) => (
  <svg aria-hidden width={120} height={120} fill="none" stroke={color} transform="rotate(-90)">
    <circle {...ring} strokeWidth={8} opacity={0.25} />
    <circle
      {...ring}
      strokeWidth={12}
      style={{ strokeDasharray: `${share} 1` }}
      className={css.share}
    />
  </svg>
);
