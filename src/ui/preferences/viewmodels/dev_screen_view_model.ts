/*
 * Puts the contents of the log into readable reports and offers maintenance operations on it.
 * readReports asks the services, the database and the platform, while describeComparison turns an
 * existing comparison into the same Report shape; select supplies that comparison from the store.
 * Of the operations, some dispatch an action and others call a service or a module. The two that
 * delete in several steps run in one transaction each.
 */
import type { App } from '#/app/app';
import { getDuplicatesBy } from '#/extensions/list';
import { clearInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { GameRepository } from '#/models/repository/game_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { DownloadServerModule } from '#/modules/download_server_module';
import { PlaysModule } from '#/modules/plays_module';
import { getSQL, getTableNames } from '#/services/database/database_schema';
import type { AppState } from '#/store/app_state';
import {
  AnalyticConsentPreferencesAction,
  BGGConsentPreferencesAction,
  ClearIdsBlockForMainAdsPreferenceAction,
  NoShowInfoDialogInAIPreferenceAction,
  ResetPreferenceAction,
  TestPreferenceAction,
} from '#/store/preferences';
import { UpdateBGGState } from '#/store/update_bgg';

/** A list to read, with its length. */
export type Report = Readonly<{ count: number; text: string }>;

/**
 * Takes count and text from the same list, so they agree. Two items give a count of 2 and two
 * descriptions with a line break between them; an empty list gives 0 and an empty text.
 */
const report = <Item>(items: readonly Item[], describe: (item: Item) => string): Report => ({
  count: items.length,
  text: items.map(describe).join('\n'),
});

/**
 * A missing id is printed as it is, so a game with bggId null reads "BGG null".
 */
const nameGame = ({ id, name, bggId }: GameRepository) => `${name} (id ${id}, BGG ${bggId})`;

/** Reports on the contents of the log, for developers. */
export async function readReports(app: App) {
  const { repository, files, platform } = app;
  // Hidden games have to be asked for, since the reports below split this one list by visible.
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const { database } = repository;
  const tables = await getTableNames(database);
  // Promise.all keeps the statements in the order of the tables. The report adds a line break to
  // each and joins them with another, which leaves a blank line in between.
  const statements = await Promise.all(tables.map(table => getSQL(database, table)));
  const { usedBytes, availableBytes } = await platform.persistentStorage.estimate();
  // The lists of games overlap: a hidden game without a BGG id is counted in hiddenGames and in
  // privateGames. Duplicates are looked for just among games with a BGG id, as otherwise two games
  // with null would pass for the same one.
  return {
    visibleGames: report(
      games.filter(({ visible }) => visible === 1),
      nameGame,
    ),
    hiddenGames: report(
      games.filter(({ visible }) => visible === 0),
      nameGame,
    ),
    privateGames: report(
      games.filter(game => !GameState.hasBggId(game)),
      nameGame,
    ),
    duplicateGames: report(
      getDuplicatesBy(games.filter(GameState.hasBggId), ({ bggId }) => bggId),
      nameGame,
    ),
    images: report(await files.getImages(), ({ name }) => name),
    tables: report(statements, sql => `${sql}\n`),
    countPlays: await repository.countsService.getPlays(),
    countPictures: (await repository.imagesService.getFileNames()).size,
    countObjects: await repository.objectsService.getCountObjects(),
    usedBytes,
    availableBytes,
  };
}

/** How the log differs from what BGG has of somebody. */
export function describeComparison(
  comparison: UpdateBGGState,
): readonly (readonly [string, Report])[] {
  const nameItem = ({ name, id }: ItemRef) => `${name} (BGG ${id})`;
  const namePlay = ({ date, gameName, id }: PlayRef) => `${date} ${gameName} (BGG ${id})`;
  const nameOwnPlay = ({ playDate, bggPlayId, gameId }: PlaysRepository) =>
    `${playDate} (BGG ${bggPlayId}, game ${gameId})`;
  // A list without entries stays in the result with a count of 0, so the caller gets the same
  // headings in the same order each time.
  return [
    ['Games only here', report(UpdateBGGState.getGamesOnlyInLocal(comparison), nameGame)],
    ['Plays only here', report(UpdateBGGState.getPlaysOnlyInLocal(comparison), nameOwnPlay)],
    ['Games only on BGG', report(UpdateBGGState.getGamesOnlyInBGG(comparison), nameItem)],
    ['Plays only on BGG', report(UpdateBGGState.getPlaysOnlyInBGG(comparison), namePlay)],
    ['Games twice on BGG', report(UpdateBGGState.getGamesDuplicatesInBGG(comparison), nameItem)],
    ['Plays twice on BGG', report(UpdateBGGState.getPlaysDuplicatesInBGG(comparison), namePlay)],
  ];
}

export const DevScreenViewModel = {
  select: ({ preferences, updateBGG }: AppState) => ({
    analyticConsent: preferences.analyticConsent,
    bggConsent: preferences.bggConsent,
    test: preferences.test,
    countBlockedAds: preferences.idsBlockedForMainAds.length,
    comparison: updateBGG,
  }),

  operations(app: App) {
    const { store, repository } = app;
    return {
      /** It may be long, so it is put together only on request. */
      getPlays: async (): Promise<string> =>
        report(
          await PlaysModule.getAllPlays(app),
          ({ id, bggPlayId, playDate, game }) =>
            `${playDate} ${game.name} (id ${id}, BGG ${bggPlayId}, game ${game.bggId})`,
        ).text,
      deleteAllPlays: () => repository.backupService.deleteAllPlays(),
      /** Pictures of the user. Their files are deleted when no row names them any more. */
      deleteAllPictures: () =>
        repository.transaction(async ({ imagesService, playersService, gamesService }) => {
          // Counted first, because nothing is left to count once the names are cleared. The
          // services used here are the ones handed over by the transaction, so that all the steps
          // belong to it.
          const { size } = await imagesService.getFileNames();
          await imagesService.deleteAll();
          for (const { id, image } of await playersService.getAllPlayers()) {
            if (image) await playersService.updatePlayerImage(id, null);
          }
          // Hidden games can have pictures as well, so they are included.
          const games = await gamesService.getGames({ onlyVisible: false });
          for (const game of games.map(GameState.fromRepository)) {
            // A game with a picture from the internet keeps it, and one without a urlImage is
            // passed over.
            if (!game.urlImage || GameState.isInternetImage(game)) continue;
            await gamesService.updateUrlImage(game.id, '', '');
          }
          return size;
        }),
      /** Their plays go with them. */
      deleteNoVisibleGames: () =>
        repository.transaction(async ({ gamesService }) => {
          const games = await gamesService.getGamesNoVisible();
          // The games are deleted one after another within the transaction. The result is the
          // number of games, not of plays, and 0 if none was hidden.
          for (const { id } of games) await gamesService.deleteGameById(id);
          return games.length;
        }),
      deleteAllObjects: () => repository.objectsService.deleteAllObjects(),
      fixDataBase: () => repository.fixDataBase(),
      async shareDatabase() {
        // The cast tells TypeScript that the bytes lie in an ordinary ArrayBuffer, which the File
        // constructor asks for. It changes nothing at run time.
        const content = (await repository.database.export()) as Uint8Array<ArrayBuffer>;
        const type = 'application/vnd.sqlite3';
        app.platform.sharing.download(new File([content], 'boardgames.db', { type }));
      },
      forceLoadAds: () => DownloadServerModule.loadFromServer(app, { force: true }),
      loadUserFromBGG: (username: string) =>
        BGGTaskModule.performDownloadBGG(app, { of: username }),
      updateDatabaseDailyFromBGG: () => BGGTaskModule.performUpdateDatabaseDailyFromBGG(app),
      loadFakeUser: (fakeUser: string) => reloadInfoForUpdateBGG(app, { fakeUser }),
      clearFakeUser: () => clearInfoForUpdateBGG(app),
      changeAnalyticConsent: (isOn: boolean) =>
        store.dispatch(AnalyticConsentPreferencesAction(isOn)),
      changeBGGConsent: (isOn: boolean) => store.dispatch(BGGConsentPreferencesAction(isOn)),
      changeTest: (isOn: boolean) => store.dispatch(TestPreferenceAction(isOn)),
      clearIdsBlockForMainAds: () => store.dispatch(ClearIdsBlockForMainAdsPreferenceAction()),
      removeNoShowInfoDialogInAI: () => store.dispatch(NoShowInfoDialogInAIPreferenceAction(false)),
      async removeMePlayer() {
        const me = await repository.playersService.getPlayerMe();
        // Writes a copy of the player with me set to 0, so the player stays in the log. If nobody
        // is marked, nothing is written.
        if (me) await repository.playersService.updatePlayer({ ...me, me: 0 });
      },
      resetPreferences: () => store.dispatch(ResetPreferenceAction()),
    };
  },
};
