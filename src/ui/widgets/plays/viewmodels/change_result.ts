import { PlayState } from '#/models/play_state';
import { PlayersPlaysState } from '#/models/players_plays_state';
import type { Contender } from '#/statistics/standings';
import type { Edit, PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/** The fields of a result that can be changed; player and team stay. */
export type ResultChanges = Partial<
  Pick<PlayersPlaysState, 'score' | 'winner' | 'startPlayer' | 'seatOrder' | 'color'>
>;

/** Gets the result as the changes before have left it, for those that add to it. */
type Change = (result: PlayersPlaysState) => ResultChanges;

/** Enters how a player or a team did in the play of the page. */
export const changeResult = (
  editor: PlayEditor,
  standing: Contender,
  change: Change,
  options: Pick<Edit, 'isUploadedLater'> = {},
): Promise<void> =>
  editor.edit({
    ...options,
    show(play) {
      const changed = changedRows(play, standing, change);
      return {
        players: play.players.map(old => changed.find(({ id }) => id === old.id) ?? old),
      };
    },
    async store({ playsService }, play) {
      for (const result of changedRows(play, standing, change)) {
        const row = PlayersPlaysState.toRepository(result, play.id);
        await playsService.updatePlayerPlayData(row);
      }
    },
  });

/** The rows that the change concerns. Only one player or team begins: who now does, takes it from others. */
function changedRows(play: PlayState, standing: Contender, change: Change): PlayersPlaysState[] {
  const changed = rowsOf(play, standing, change);
  const began = play.players.filter(({ startPlayer }) => startPlayer);
  const isIn = (rows: readonly PlayersPlaysState[], { id }: PlayersPlaysState) =>
    rows.some(row => row.id === id);
  if (!changed.some(row => row.startPlayer && !isIn(began, row))) return changed;
  const others = began.filter(row => !isIn(changed, row));
  return [...changed, ...others.map(row => ({ ...row, startPlayer: false }))];
}

/** A team has one score and one victory, which stand in each of its rows. */
function rowsOf(play: PlayState, { result, team }: Contender, change: Change): PlayersPlaysState[] {
  if (!team) {
    return play.players
      .filter(({ id }) => id === result.id)
      .map(old => ({ ...old, ...change(old) }));
  }
  const members = PlayState.getPlayersByTeam(play, team.team);
  const [first] = members;
  if (!first) return [];
  const changes = change(first);
  const { score, winner } = first;
  return members.map(member => ({
    ...member,
    score: score ?? member.score,
    winner: winner ?? member.winner,
    ...changes,
  }));
}
