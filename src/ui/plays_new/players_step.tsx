/*
 * Draws the step for the lineup of a play: who takes part, in which teams, and who won. The lineup
 * is picked in a dialog or taken over from the last play, and both ways end in onPlayersAndTeams.
 * Below the buttons stands one row for each team or each player, depending on useTeams. A tap on a
 * row that can win turns its mark on or off through the model, which hands the new state back as
 * props.
 */
import { useApp, useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import type { PlaysNewModel } from '#/ui/plays_new/viewmodels/plays_new_container_view_model';
import { Badge } from '#/ui/widgets/elements/badge';
import { Stack } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar, TextAvatar, WinnerAvatar } from '#/ui/widgets/players/avatars';
import { PlayersWithTeamsDialog } from '#/ui/widgets/players/players_with_teams_dialog';
import { namesOf } from '#/ui/widgets/players/team_names';
import { StepButton } from '#/ui/widgets/wizard/step_button';
import { StepRow } from '#/ui/widgets/wizard/step_row';

type Props = Pick<
  PlaysNewModel,
  | 'game'
  | 'players'
  | 'teams'
  | 'useTeams'
  | 'lastLineup'
  | 'onPlayersAndTeams'
  | 'onPlayerWinner'
  | 'onTeamWinner'
>;

/** Chooses the players; a tap marks the winner. */
export function PlayersStep(model: Props) {
  const { navigator, texts } = useApp();
  const { game, players, teams, useTeams, lastLineup, onPlayersAndTeams } = model;
  const choose = async () => {
    // The dialog starts from the present lineup, so opening it again does not begin from nothing.
    const lineup = { players, teams, useTeams };
    const chosen = await navigator.push(PlayersWithTeamsDialog, {
      lineup,
      cooperative: game?.cooperative ?? false,
    });
    // A cancelled dialog leaves players, teams and winners alone.
    if (chosen) onPlayersAndTeams(chosen);
  };
  // At most one button is filled: the last lineup if there is one, otherwise the selection as long
  // as nobody is chosen. The rows report their position in the array and not the number of the
  // team, so team 2 in second place is position 1.
  return (
    <Stack spacing={1}>
      {lastLineup && (
        <StepButton
          filled
          text={texts.replaceText('add_player_last_play', '%PLAYERS%', lastLineup.players.length)}
          onPressed={() => onPlayersAndTeams(lastLineup)}
        />
      )}
      <StepButton
        filled={!lastLineup && players.length === 0}
        text={texts.text('select_players')}
        onPressed={choose}
      />
      {players.length > 0 && (
        <Typography variant="small" component="p" align="center">
          {texts.text('tap_winner_msg')}
        </Typography>
      )}
      {useTeams
        ? teams.map((team, position) => (
            <TeamItem
              key={team.team}
              team={team}
              onTap={() => model.onTeamWinner(position, !team.winner)}
            />
          ))
        : players.map((player, position) => (
            <PlayerItem
              key={position}
              player={player}
              onTap={() => model.onPlayerWinner(position, !player.winner)}
            />
          ))}
    </Stack>
  );
}

/** Anonymous players cannot be marked as winners. */
function PlayerItem({ player, onTap }: { player: PlayerState; onTap: () => void }) {
  const texts = useTexts();

  const title = noInfoIfIsEmpty(texts, PlayerState.getName(texts, player));
  // winner can be missing while the result is open; the row then looks like one that has not won.
  const winner = player.winner ?? false;
  if (player.isAnonymous) {
    return <StepRow title={title} leading={<PlayerAvatar player={player} size={48} />} />;
  }
  return (
    <StepRow
      title={title}
      selected={winner}
      description={texts.text('winner')}
      onTap={onTap}
      leading={
        <Badge round mark={<WinnerAvatar winner={winner} size={24} />}>
          <PlayerAvatar player={player} size={48} borderColor="var(--text)" borderWidth={1} />
        </Badge>
      }
    />
  );
}

function TeamItem({ team, onTap }: { team: TeamState; onTap: () => void }) {
  const texts = useTexts();
  const winner = team.winner ?? false;
  // The small mark is the number of players in the team, while the large avatar shows whether it
  // has won.
  return (
    <StepRow
      title={texts.replaceText('team_number', '%%NUMBER%%', team.team)}
      subtitle={namesOf(texts, team)}
      selected={winner}
      description={texts.text('winner')}
      onTap={onTap}
      leading={
        <Badge round mark={<TextAvatar text={String(team.players.length)} size={24} />}>
          <WinnerAvatar winner={winner} size={48} />
        </Badge>
      }
    />
  );
}
