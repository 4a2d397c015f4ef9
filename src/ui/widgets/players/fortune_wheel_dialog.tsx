import { useTexts } from '#/app/app';
import { manipulateColor } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import { amber, grey } from '#/res/hues';
import { WheelDialog } from '#/ui/widgets/dialog/wheel_dialog';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { TeamAvatar } from '#/ui/widgets/players/grouped_avatars';
import { namesOf } from '#/ui/widgets/players/team_names';

const colorOf = (player: PlayerState | undefined): string => {
  const color = toColor(player?.color ?? null);
  return color ? manipulateColor(color, 1.4) : grey[600];
};

type PlayersProps = { players: readonly PlayerState[]; onDrawn: (player: PlayerState) => void };

/** Decides who begins. What it has decided holds, however the dialog is closed. */
export function FortuneWheelDialog({ players, onDrawn }: PlayersProps) {
  const texts = useTexts();
  return (
    <WheelDialog
      title="start_player"
      slices={players.map(player => ({
        item: player,
        name: PlayerState.getName(texts, player),
        color: colorOf(player),
        picture: <PlayerAvatar player={player} size={players.length > 8 ? 36 : 50} />,
      }))}
      onDrawn={onDrawn}
      winner={player => <PlayerAvatar player={player} size={160} showMe borderColor={amber[500]} />}
    />
  );
}

type TeamsProps = { teams: readonly TeamState[]; onDrawn: (team: TeamState) => void };

/** Decides which team begins. */
export function FortuneWheelTeamDialog({ teams, onDrawn }: TeamsProps) {
  const texts = useTexts();
  return (
    <WheelDialog
      title="start_player"
      slices={teams.map(team => ({
        item: team,
        name: namesOf(texts, team),
        color: colorOf(team.players[0]),
        picture: <TeamAvatar team={team} size={50} />,
      }))}
      onDrawn={onDrawn}
      winner={team => <TeamAvatar team={team} size={160} />}
    />
  );
}
