import { getHIndex, getHIndexProgress } from '#/extensions/info_game';
import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';
import { MeAction } from '#/store/me';
import { LoadHIndexMePlayerAction, LoadingPlayersAction, LoadPlayersAction } from '#/store/players';

/** The people of the log by name. */
export const updatePlayers = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  async (services: Services): Promise<void> => {
    const { playersService, countsService } = services.repository;
    const read = async () => {
      const [rows, counts] = await Promise.all([
        playersService.getPlayers(),
        countsService.getEntriesByPlayer(),
      ]);
      return rows.toSorted(byName).map(row => ({
        ...PlayerState.fromRepository(row),
        countPlays: counts.get(row.id) ?? 0,
      }));
    };
    await reload(services, read, LoadPlayersAction).finally(() =>
      services.store.dispatch(LoadingPlayersAction(false)),
    );
  },
);

/** The owner of the device, with the plays that count in statistics; null while nobody is. */
export const updateMe = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  (services: Services): Promise<PlayerState | null> => {
    const { playersService } = services.repository;
    const read = async () => {
      const row = await playersService.getPlayerMe();
      return (
        row && {
          ...PlayerState.fromRepository(row),
          countPlays: (await playersService.getCountPlayerPlays(row.id)) ?? 0,
        }
      );
    };
    return reload(services, read, MeAction);
  },
);

/** Computed anew each time, since an edit of an old play can change it as well as a new play. */
export const updateHIndexMe = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  async (services: Services): Promise<void> => {
    const me = await updateMe(services);
    if (!me) return;
    const { playsService, countsService } = services.repository;
    const read = async () => {
      const [plays, [lastPlay = null]] = await Promise.all([
        countsService.getPlaysByGameOfPlayer(me.id),
        playsService.getLastPlays({ limit: 1 }),
      ]);
      const games = [...plays.values()].map(playsCount => ({ playsCount }));
      return {
        hIndexMePlayer: getHIndex(games),
        hIndexProgressMePlayer: getHIndexProgress(games),
        lastPlayDate: lastPlay?.playDate ?? null,
      };
    };
    await reload(services, read, LoadHIndexMePlayerAction);
  },
);
