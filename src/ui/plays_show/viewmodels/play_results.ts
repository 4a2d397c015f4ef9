import { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { PlayersPlaysState } from '#/models/players_plays_state';
import { changeLineup } from '#/ui/plays_show/viewmodels/change_lineup';
import type { Standing } from '#/ui/plays_show/viewmodels/standings';
import type { Lineup } from '#/ui/widgets/dialog/viewmodels/seats';
import type { PlayEditor } from '#/ui/widgets/viewmodels/play_editor';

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

    /** Only one player or team begins. */
    onStartPlayer: (starting: readonly PlayerState[]) => {
      const markStart = (results: readonly PlayersPlaysState[]) =>
        results.map(result => ({
          ...result,
          startPlayer: starting.some(({ id }) => id === result.player.id),
        }));
      return editor.edit({
        show: ({ players }) => ({ players: markStart(players) }),
        async store({ playsService }, { id, players }) {
          for (const result of markStart(players)) {
            await playsService.updatePlayerPlayData(PlayersPlaysState.toRepository(result, id));
          }
        },
      });
    },

    /** Others take part, or in other teams. */
    onChangePlayersAndTeams: (lineup: Lineup) =>
      editor.edit({
        async store({ playsService }, play) {
          const results = changeLineup(play.players, lineup);
          for (const { id } of play.players) {
            const isGone = results.every(result => result.id !== id);
            if (id !== null && isGone) await playsService.deletePlayersPlaysById(id);
          }
          for (const result of results) {
            const row = PlayersPlaysState.toRepository(result, play.id);
            if (result.id === null) await playsService.addPlayerPlay(row);
            else if (!play.players.some(old => old === result))
              await playsService.updatePlayerPlay(row);
          }
        },
      }),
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
