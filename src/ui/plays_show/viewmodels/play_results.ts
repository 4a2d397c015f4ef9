import { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { PlayersPlaysState } from '#/models/players_plays_state';
import type { RepositoryService } from '#/services/repository_service';
import type { PlayEditor } from '#/ui/plays_show/viewmodels/play_editor';
import type { Standing } from '#/ui/plays_show/viewmodels/standings';
import type { Lineup } from '#/ui/widgets/dialog/viewmodels/seats';

/** What can be said of a result; the player and the team stay. */
export type ResultChanges = Partial<
  Pick<PlayersPlaysState, 'score' | 'winner' | 'startPlayer' | 'seatOrder' | 'color'>
>;

/** Who takes part in the play, and how they do. */
export function playResults(editor: PlayEditor) {
  return {
    onChangeResult: (standing: Standing, changes: ResultChanges) =>
      editor.edit({
        show(play) {
          const changed = changeResults(play, standing, changes);
          return {
            players: play.players.map(old => changed.find(({ id }) => id === old.id) ?? old),
          };
        },
        async store({ playsService }, play) {
          for (const result of changeResults(play, standing, changes)) {
            const row = PlayersPlaysState.toRepository(result, play.id);
            await playsService.updatePlayerPlayData(row);
          }
        },
      }),

    /** A new player sits down after the others, or shares the result of a team. */
    onAddPlayer: (player: PlayerState, team: number | null) =>
      editor.edit({
        async store(tx, play) {
          const mayComeTwice = player.isAnonymous || (player.isAutoma && team === null);
          if (!mayComeTwice && play.players.some(each => each.player.id === player.id)) return;
          if (team === null) {
            const last = await tx.playsService.getLastSeatOrderPlayerByPlayId(play.id);
            await add(tx, play, { player, seatOrder: (last?.seatOrder ?? 0) + 1 });
          } else {
            const [teammate] = PlayState.getPlayersByTeam(play, team);
            await add(tx, play, { ...teammate, player, team });
          }
        },
      }),

    onRemovePlayer: (player: PlayerState, team: number | null) =>
      editor.edit({
        async store({ playsService }, play) {
          const rows = play.players.filter(
            each => each.player.id === player.id && (team === null || each.team === team),
          );
          const removed = team === null ? rows.at(-1) : rows[0];
          if (removed?.id) await playsService.deletePlayersPlaysById(removed.id);
        },
      }),

    /** Turns a play into one in teams, or back. Who takes part is added and removed one by one. */
    async onChangePlayersAndTeams({ useTeams, players, teams }: Lineup): Promise<void> {
      if (!editor.play || useTeams === PlayState.isUseTeams(editor.play)) return;
      const sides = useTeams
        ? teams.map(({ team, players, winner }) => ({ team, players, winner }))
        : players.map(player => ({ team: null, players: [player], winner: player.winner }));
      await editor.edit({
        async store(tx, play) {
          await tx.playsService.deletePlayersPlaysByPlayId(play.id);
          for (const [index, { team, players, winner }] of sides.entries()) {
            for (const player of players) {
              await add(tx, play, { player, team, winner: winner ?? false, seatOrder: index + 1 });
            }
          }
        },
      });
    },
  };
}

/** The rows that the change concerns. A team has one result, which stands in each of its rows. */
function changeResults(
  play: PlayState,
  { result, team }: Standing,
  changes: ResultChanges,
): PlayersPlaysState[] {
  if (!team) {
    return play.players.filter(({ id }) => id === result.id).map(old => ({ ...old, ...changes }));
  }
  const members = PlayState.getPlayersByTeam(play, team.team);
  const { score, winner, startPlayer, color } = { ...members[0], ...changes };
  return members.map(member => ({
    ...member,
    score: score ?? member.score,
    winner: winner ?? member.winner,
    startPlayer: startPlayer ?? member.startPlayer,
    color: color ?? member.color,
  }));
}

const add = (
  { playsService }: RepositoryService,
  play: PlayState,
  result: Partial<PlayersPlaysState> & Pick<PlayersPlaysState, 'player'>,
): Promise<number> =>
  playsService.addPlayerPlay(
    PlayersPlaysState.toRepository({ ...emptyResult, ...result, id: null }, play.id),
  );

const emptyResult = {
  score: null,
  winner: null,
  startPlayer: null,
  seatOrder: null,
  color: null,
  team: null,
};
