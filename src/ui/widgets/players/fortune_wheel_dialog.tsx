import { useTexts } from '#/app/app';
import { manipulateColor } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { amber, grey } from '#/res/hues';
import type { Contender } from '#/statistics/standings';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import { WheelDialog } from '#/ui/widgets/dialog/wheel_dialog';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { TeamAvatar } from '#/ui/widgets/players/grouped_avatars';
import { namesOf } from '#/ui/widgets/players/team_names';

const colorOf = (player: PlayerState): string => {
  const color = toColor(player.color);
  return color ? manipulateColor(color, 1.4) : grey[600];
};

type Props = { contenders: readonly Contender[]; onDrawn: (contender: Contender) => void };

/** Chooses the starting player. The result counts even if the dialog is closed in another way. */
export function FortuneWheelDialog({ contenders, onDrawn }: Props) {
  const texts = useTexts();
  return (
    <WheelDialog
      title="start_player"
      slices={contenders.map(contender => {
        const { result, team } = contender;
        return {
          item: contender,
          name: team ? namesOf(texts, team) : PlayerState.getName(texts, result.player),
          color: colorOf(team?.players[0] ?? result.player),
          picture: <StandingAvatar {...contender} size={contenders.length > 8 ? 36 : 50} />,
        };
      })}
      onDrawn={onDrawn}
      winner={({ result: { player }, team }) =>
        team ? (
          <TeamAvatar team={team} size={160} />
        ) : (
          <PlayerAvatar player={player} size={160} showMe borderColor={amber[500]} />
        )
      }
    />
  );
}
