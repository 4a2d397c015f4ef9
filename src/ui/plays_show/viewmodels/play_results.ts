import type { App } from '#/app/app';
import { PlayState } from '#/models/play_state';
import { PlayersPlaysState } from '#/models/players_plays_state';
import { editPlay } from '#/ui/plays_show/viewmodels/edit_play';

/** What can be said of a player's result. Its row, its player and its team stay. */
export type ResultChanges = Partial<Omit<PlayersPlaysState, 'id' | 'player' | 'team'>>;

/** How each player and each team did. */
export function playResults(app: App) {
  const changePlayer = ({ id }: PlayersPlaysState, changes: ResultChanges) =>
    editPlay(app, async ({ playsService }, play) => {
      const result = play.players.find(player => player.id === id);
      if (!result) return;
      await playsService.updatePlayerPlayData(
        PlayersPlaysState.toRepository({ ...result, ...changes }, play.id),
      );
    });

  /** A team has one result, which stands in the row of each of its players. */
  const changeTeam = (team: number, changes: ResultChanges) =>
    editPlay(app, async ({ playsService }, play) => {
      const members = PlayState.getPlayersByTeam(play, team);
      const { score, winner, startPlayer, color } = { ...members[0], ...changes };
      for (const member of members) {
        const result = {
          ...member,
          score: score ?? member.score,
          winner: winner ?? member.winner,
          startPlayer: startPlayer ?? member.startPlayer,
          color: color ?? member.color,
        };
        await playsService.updatePlayerPlayData(PlayersPlaysState.toRepository(result, play.id));
      }
    });

  return {
    onChangePlayerPlay: changePlayer,
    onChangeTeamPlay: changeTeam,
    onChangeWinner: (result: PlayersPlaysState, winner: boolean) =>
      changePlayer(result, { winner }),
    onChangeTeamWinner: (team: number, winner: boolean) => changeTeam(team, { winner }),
  };
}
