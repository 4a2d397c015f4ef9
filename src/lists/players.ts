/*
 * Reads the people, the owner of the device and the owner's h-index into the store. The play
 * counts come from countsService and are joined with the player rows here. updateHIndexMe builds
 * on updateMe, so it refreshes the owner as well.
 */
import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';
import { getHIndex, getHIndexProgress } from '#/statistics/info_game';
import { MeAction } from '#/store/me';
import { LoadHIndexMePlayerAction, LoadPlayersAction } from '#/store/players';

/** The people of the log by name. */
export const updatePlayers = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  async ({ repository }: Services, show): Promise<void> => {
    const { playersService, countsService } = repository;
    const [rows, counts] = await Promise.all([
      playersService.getPlayers(),
      countsService.getPlaysByPlayer(),
    ]);
    // The count is set after the spread so that it replaces one from the row's state. Who has no
    // entry in the counts gets 0.
    const players = rows.toSorted(byName).map(row => ({
      ...PlayerState.fromRepository(row),
      countPlays: counts.get(row.id) ?? 0,
    }));
    show(LoadPlayersAction(players));
  },
);

/** The owner of the device; null while nobody is. */
export const updateMe = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  async ({ repository }: Services, show): Promise<PlayerState | null> => {
    const { playersService, countsService } = repository;
    const row = await playersService.getPlayerMe();
    if (!row) {
      show(MeAction(null));
      return null;
    }
    const { countPlays, leftOut } = await countsService.getPlaysOfPlayer(row.id);
    // Plays that are left out of the statistics are added back, so the owner shows the same number
    // here as in the list of people.
    const me = { ...PlayerState.fromRepository(row), countPlays: countPlays + leftOut };
    show(MeAction(me));
    return me;
  },
);

/** Computed anew each time, since an edit of an old play can change it as well as a new play. */
export const updateHIndexMe = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  async (services: Services, show): Promise<void> => {
    const me = await updateMe(services);
    if (!me) return;
    const { playsService, countsService } = services.repository;
    // The last play is that of the whole log, whoever took part. In an empty log the default makes
    // it null.
    const [plays, [lastPlay = null]] = await Promise.all([
      countsService.getPlaysByGameOfPlayer(me.id),
      playsService.getLastPlays({ limit: 1 }),
    ]);
    // The h-index needs only how often each game was played, not which game it was.
    const games = [...plays.values()].map(playsCount => ({ playsCount }));
    show(
      LoadHIndexMePlayerAction({
        hIndexMePlayer: getHIndex(games),
        hIndexProgressMePlayer: getHIndexProgress(games),
        lastPlayDate: lastPlay?.playDate ?? null,
      }),
    );
  },
);
