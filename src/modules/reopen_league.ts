import { LeagueModule } from '#/modules/league_module';
import type { RepositoryService } from '#/services/repositories/repository_service';

/**
 * For the transaction that takes a play out of its league, before it does so: a league that lacks a
 * play again is open again. One that the user has ended early stays completed.
 */
export async function reopenLeague(tx: RepositoryService, playId: number): Promise<void> {
  const play = await tx.playsService.getPlayById(playId);
  const row = play?.leagueId ? await tx.leaguesService.getLeagueById(play.leagueId) : null;
  if (!row?.completed) return;
  const [league, plays] = await LeagueModule.readStored(tx, row);
  const others = plays.filter(({ id }) => id !== playId);
  if (LeagueModule.isPlayed(league, plays) && !LeagueModule.isPlayed(league, others)) {
    await tx.leaguesService.updateLeague({ id: row.id, completed: 0 });
  }
}
