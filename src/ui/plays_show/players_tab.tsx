import { List } from '@mui/material';
import { useApp } from '#/app/app';
import { getPlayerPositions } from '#/extensions/players_plays_state_list';
import { PlayState } from '#/models/play_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { PlayerShowItem } from '#/ui/plays_show/player_show_item';
import { TeamShowItem } from '#/ui/plays_show/team_show_item';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { CalculatorDialog } from '#/ui/widgets/dialog/calculator_dialog';
import type { KeypadResult } from '#/ui/widgets/dialog/keypad_text';
import { Message } from '#/ui/widgets/message';

const hasResult = ({ winner, score }: PlayersPlaysState) => winner || score !== null;

/** Who played, the best first. */
export function PlayersTab({ play, model }: { play: PlayState; model: PlayShowModel }) {
  const { navigator, texts } = useApp();
  const positions = getPlayerPositions(play.players, play.game.calculateWinner);
  const hasPlace = play.players.some(hasResult);
  const askScore = async (change: (changes: { score: number }) => Promise<void>) => {
    const result = await navigator.push<KeypadResult>(<CalculatorDialog />);
    if (result) await change({ score: result.value });
  };
  if (play.players.length === 0) return <Message message={texts.text('empty_players_message')} />;
  if (PlayState.isUseTeams(play)) {
    const order = PlayState.getTeamsByPosition(play);
    const teams = PlayState.getTeamsState(play).sort(
      (a, b) => order.indexOf(a.team) - order.indexOf(b.team),
    );
    return (
      <List>
        {teams.map(teamState => (
          <TeamShowItem
            key={teamState.team}
            team={teamState}
            positions={positions.filter(({ player }) => player.team === teamState.team)}
            hasPlace={hasPlace}
            onTap={() => {}}
            onWinnerTap={winner => model.onChangeTeamWinner(teamState.team, winner)}
            onScoreTap={() => askScore(changes => model.onChangeTeamPlay(teamState.team, changes))}
          />
        ))}
      </List>
    );
  }
  return (
    <List>
      {positions.map(position => (
        <PlayerShowItem
          key={position.player.id}
          playerPosition={position}
          hasPlace={hasPlace}
          onTap={() => {}}
          onWinnerTap={winner => model.onChangeWinner(position.player, winner)}
          onScoreTap={() => askScore(changes => model.onChangePlayerPlay(position.player, changes))}
        />
      ))}
    </List>
  );
}
