import type { PlayState } from '#/models/play_state';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';

type Rows = Promise<readonly Stored<PlaysRepository>[]>;

const read = async ({ repository }: Services, rows: Rows): Promise<PlayState[]> =>
  readPlays(repository, await rows);

/** What the user does with logged plays, here and on BGG. Lists have the newest play first. */
export const PlaysModule = {
  /** null when its game is gone. */
  async getPlay({ repository }: Services, row: Stored<PlaysRepository>): Promise<PlayState | null> {
    const [play = null] = await readPlays(repository, [row]);
    return play;
  },

  async getPlaysById(services: Services, id: number): Promise<PlayState | null> {
    const [play = null] = await PlaysModule.getPlaysByIds(services, [id]);
    return play;
  },

  getPlaysByIds: (services: Services, ids: readonly number[]) =>
    read(services, services.repository.playsService.getPlaysByIds(ids)),

  getAllPlays: (services: Services) =>
    read(services, services.repository.playsService.getAllPlays()),

  /** The plays of one day. */
  getPlays: (services: Services, day: string) =>
    read(services, services.repository.playsService.getPlays(day)),

  /** Both days count whole. */
  getPlaysByInterval: (services: Services, start: string, end: string) =>
    read(services, services.repository.playsService.getPlaysByInterval(start, end)),

  getPlaysByGame: (services: Services, gameId: number) =>
    read(services, services.repository.playsService.getPlaysByGame(gameId)),

  getPlaysByGames: (services: Services, gameIds: readonly number[]) =>
    read(services, services.repository.playsService.getPlaysByGames(gameIds)),

  getPlaysByLeague: (services: Services, leagueId: number) =>
    read(services, services.repository.mettingsService.getPlaysByLeague(leagueId)),

  getPlaysByCampaign: (services: Services, campaignId: number) =>
    read(services, services.repository.mettingsService.getPlaysByCampaign(campaignId)),

  getPlaysByMetting: (services: Services, mettingId: number) =>
    read(services, services.repository.mettingsService.getPlaysByMetting(mettingId)),

  getLastPlays: (services: Services) =>
    read(services, services.repository.playsService.getLastPlays({ limit: 9 })),
};
