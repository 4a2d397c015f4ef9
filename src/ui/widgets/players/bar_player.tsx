import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { grey } from '#/res/hues';
import { BarProgressBackground } from '#/ui/widgets/decoration/bar_progress_background';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import css from '#/ui/widgets/players/bar_player.module.css';

/** A player's wins are compared with those of the best player, or with the player's own plays. */
export type BarPlayerType = 'MAX_WIN' | 'WINNING_PERCENT';

type Props = {
  player: PlayerState;
  plays: number;
  wins: number;
  /** The wins of the best player in the list. */
  maxWins: number;
  type: BarPlayerType;
};

/** A row in a ranking of players by their wins. */
export function BarPlayer({ player, plays, wins, maxWins, type }: Props) {
  const texts = useTexts();
  const { surface } = useTheme();
  const color = toColor(player.color)?.slice(0, 7) ?? grey[500];
  const all = type === 'MAX_WIN' ? maxWins : plays;
  return (
    <div className={css.player}>
      <Typography variant="small" noWrap component="div" className={css.text}>
        {PlayerState.getName(texts, player)}
      </Typography>
      <div className={css.bar}>
        <BarProgressBackground
          height={16}
          percentage={all === 0 ? 0 : (wins * 100) / all}
          color={color}
          backgroundColor={`${color}1e`}
        />
        <div className={css.avatar}>
          <PlayerAvatar player={player} size={48} borderColor={surface} borderWidth={4} />
        </div>
      </div>
      <Typography variant="nano" component="div" className={css.text}>
        {type === 'MAX_WIN'
          ? texts.replaceText('count_wins', '0', wins)
          : texts.replaceSomeText('win_by_plays', { '%%WIN_PLAYS%%': wins, '%%PLAYS%%': plays })}
      </Typography>
    </div>
  );
}
