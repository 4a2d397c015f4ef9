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
  const onChangePlayer = ({ id }: PlayersPlaysState, changes: ResultChanges) =>
    editor.edit(async (tx, play) => {
      const result = play.players.find(player => player.id === id);
      if (result) await update(tx, play, { ...result, ...changes });
    });

  /** A team has one result, which stands in the row of each of its players. */
  const onChangeTeam = (team: number, changes: ResultChanges) =>
    editor.edit(async (tx, play) => {
      const members = PlayState.getPlayersByTeam(play, team);
      const { score, winner, startPlayer, color } = { ...members[0], ...changes };
      for (const member of members) {
        await update(tx, play, {
          ...member,
          score: score ?? member.score,
          winner: winner ?? member.winner,
          startPlayer: startPlayer ?? member.startPlayer,
          color: color ?? member.color,
        });
      }
    });

  return {
    onChangeResult: ({ result, team }: Standing, changes: ResultChanges) =>
      team ? onChangeTeam(team.team, changes) : onChangePlayer(result, changes),

    /** A new player sits down after the others, or shares the result of a team. */
    onAddPlayer: (player: PlayerState, team: number | null) =>
      editor.edit(async (tx, play) => {
        const mayComeTwice = player.isAnonymous || (player.isAutoma && team === null);
        if (!mayComeTwice && play.players.some(each => each.player.id === player.id)) return;
        if (team === null) {
          const last = await tx.playsService.getLastSeatOrderPlayerByPlayId(play.id);
          await add(tx, play, { player, seatOrder: (last?.seatOrder ?? 0) + 1 });
        } else {
          const [teammate] = PlayState.getPlayersByTeam(play, team);
          await add(tx, play, { ...teammate, player, team });
        }
      }),

    onRemovePlayer: (player: PlayerState, team: number | null) =>
      editor.edit(async ({ playsService }, play) => {
        const rows = play.players.filter(
          each => each.player.id === player.id && (team === null || each.team === team),
        );
        const removed = team === null ? rows.at(-1) : rows[0];
        if (removed?.id) await playsService.deletePlayersPlaysById(removed.id);
      }),

    /** Turns a play into one in teams, or back. Who takes part is added and removed one by one. */
    async onChangePlayersAndTeams({ useTeams, players, teams }: Lineup): Promise<void> {
      if (!editor.play || useTeams === PlayState.isUseTeams(editor.play)) return;
      const sides = useTeams
        ? teams.map(({ team, players, winner }) => ({ team, players, winner }))
        : players.map(player => ({ team: null, players: [player], winner: player.winner }));
      await editor.edit(async (tx, play) => {
        await tx.playsService.deletePlayersPlaysByPlayId(play.id);
        for (const [index, { team, players, winner }] of sides.entries()) {
          for (const player of players) {
            await add(tx, play, { player, team, winner: winner ?? false, seatOrder: index + 1 });
          }
        }
      });
    },
  };
}

const update = (
  { playsService }: RepositoryService,
  play: PlayState,
  result: PlayersPlaysState,
): Promise<number> =>
  playsService.updatePlayerPlayData(PlayersPlaysState.toRepository(result, play.id));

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
