import { PlayersPlaysState } from '#/models/players_plays_state';
import { changeLineup, type Swap } from '#/ui/plays_show/viewmodels/change_lineup';
import type { Contender } from '#/ui/widgets/competition/viewmodels/standings';
import type { Lineup } from '#/ui/widgets/players/viewmodels/seats';
import { changeResult, type ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';
import type { PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/** Who takes part in the play, and how they do. */
export function playResults(editor: PlayEditor) {
  return {
    onChangeResult: (standing: Contender, changes: ResultChanges) =>
      changeResult(editor, standing, () => changes),

    /** Others take part, or in other teams. With a `swap`, somebody takes over all of another's result. */
    onChangePlayersAndTeams: (lineup: Lineup, swap: Swap | null = null) =>
      editor.edit({
        async store({ playsService }, play) {
          const before = play.players.map(result =>
            result.id === swap?.result.id ? { ...result, player: swap.player } : result,
          );
          const results = changeLineup(before, lineup, play.game.calculateWinner);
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
