import type { CalculateWinner } from '#/models/enumerations';
import { PlayersPlaysState } from '#/models/players_plays_state';
import type { Contender } from '#/statistics/standings';
import {
  changeLineup,
  getLeaders,
  giveToHeirs,
  type Heirs,
} from '#/ui/plays_show/viewmodels/change_lineup';
import type { Lineup } from '#/ui/widgets/players/viewmodels/seats';
import { changeResult, type ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';
import type { PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/** Players, teams and results of the play. */
export function playResults(editor: PlayEditor) {
  return {
    onChangeResult: (standing: Contender, changes: ResultChanges) =>
      changeResult(editor, standing, () => changes),

    /** Holds for all plays of the game. */
    onChangeCalculateWinner: (calculateWinner: CalculateWinner) =>
      editor.edit({
        show: ({ game }) => ({ game: { ...game, calculateWinner } }),
        store: ({ gamesService }, { game }) =>
          gamesService.updateGameCalculateWinner(game.id, calculateWinner),
      }),

    /** Others take part, or in other teams. The `heirs` take over all that is stored for a result. */
    onChangePlayersAndTeams: (lineup: Lineup, heirs: Heirs = new Map()) =>
      editor.edit({
        async store({ playsService, finalScoringService }, play) {
          const before = giveToHeirs(play.players, heirs);
          const results = changeLineup(before, lineup, play.game.calculateWinner);
          for (const { id } of play.players) {
            const isGone = results.every(result => result.id !== id);
            if (id !== null && isGone) await playsService.deletePlayersPlaysById(id);
          }
          const leaders = getLeaders(before, results, play.game.calculateWinner);
          for (const result of results) {
            const row = PlayersPlaysState.toRepository(result, play.id);
            const id = result.id ?? (await playsService.addPlayerPlay(row));
            if (result.id !== null && !play.players.some(old => old === result)) {
              await playsService.updatePlayerPlay(row);
            }
            const leader = leaders.get(result);
            if (!leader) continue;
            // Points from before there were teams are replaced by those of the team, but never deleted
            // without a replacement.
            const isNewTeam = leader.team !== result.team;
            await finalScoringService.copyFinalScorings(leader.id, id, { ifAny: isNewTeam });
          }
        },
      }),
  };
}
