/*
 * Makes the functions with which a game's page changes the game: facts, picture, notes, rating,
 * copies, loan, fans, custom fields and scoring categories. Most go through one helper that takes
 * the game now on the page, waits until the change is written, and only then shows it, so a write
 * that throws leaves the page as it was. No game is kept here between calls; each call asks for
 * the one shown at that moment. Work that involves BGG is handed to BoardgameModule, the sync
 * functions or the BGG client.
 */
import type { App } from '#/app/app';
import { inTurn } from '#/async/in_turn';
import { bggErrorText } from '#/bggapi/bgg_error_text';
import { now } from '#/extensions/date_time';
import type { Problem } from '#/lists/ask_bgg';
import { addTags } from '#/lists/tags';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { EditCollection } from '#/models/edit_collection';
import type { CalculateWinner } from '#/models/enumerations';
import { GameState, type StoredGame } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import { BoardgameModule } from '#/modules/boardgame_module';
import { savePictures } from '#/modules/save_pictures';
import { isStored } from '#/modules/stored_game';
import { getPictureLook } from '#/services/repositories/item_ref_changes';
import type { RepositoryFinalScoringService } from '#/services/repositories/repository_final_scoring_service';
import type { RepositoryGamesService } from '#/services/repositories/repository_games_service';
import { LoadCurrentGameCopiesAction } from '#/store/current_game';
import { chooseEntry } from '#/sync/pull_entry';
import { startSendingChanges } from '#/sync/start_sending';
import { loadCopies } from '#/ui/game_show/viewmodels/game_page_load';
import { getStoredGame, showChanges, shownGame } from '#/ui/game_show/viewmodels/shown_game';

type CategoryText = Readonly<{ name: string; description: string }>;

/** Edits of a game in the collection. */
export function gameEdits(app: App) {
  const { store, repository } = app;

  // The change function writes and gives back just the fields that the page must replace. For a
  // game without a row it is not called, and the edit ends without an error.
  const edit = async (change: (game: StoredGame) => Promise<Partial<GameState>>): Promise<void> => {
    const game = shownGame(app);
    if (isStored(game)) showChanges(app, await change(game));
  };

  // For facts whose new value is known beforehand: the same values go to the row and to the page.
  const editFact = (
    changes: Partial<GameState>,
    write: (games: RepositoryGamesService, id: number) => Promise<unknown>,
  ) =>
    edit(async ({ id }) => {
      await write(repository.gamesService, id);
      return changes;
    });

  // Reads the game again after a change whose outcome only the row knows. The number of fans and
  // the user's fan id are carried over from the game on the page, so the fresh row does not
  // replace them. If the row is gone, the empty result changes nothing.
  const readRow = async ({ id, numFans, fanId }: StoredGame): Promise<Partial<GameState>> => {
    const row = await repository.gamesService.getGameById(id);
    return row ? { ...GameState.fromRepository(row), numFans, fanId } : {};
  };

  // Categories have rows of their own, so nothing in the shown game is replaced after the write.
  const editCategories = async (
    write: (service: RepositoryFinalScoringService, gameId: number) => Promise<unknown>,
  ): Promise<void> => {
    const game = shownGame(app);
    if (!isStored(game)) return;
    await write(repository.finalScoringService, game.id);
  };

  return {
    updateName: (name: string) => editFact({ name }, (games, id) => games.updateGameName(id, name)),

    /** The page takes its colours from the picture. */
    updateImage: (picture: Blob) =>
      edit(async ({ id }) => {
        // The time in the name gives each new picture a name of its own, so the old one is not
        // shown in its place. Game 7 gets a name such as game_7_1700000000000.jpg.
        const name = `game_${id}_${Date.now()}.jpg`;
        const palette = await app.images.getLocalImagePaletteInfo(picture);
        // The file is written before the row that names it. Colours and name change in one
        // transaction, and the result is true only if a row took the new name.
        await savePictures(app, async write => {
          await write(picture, name);
          return repository.transaction(async ({ gamesService }) => {
            await gamesService.updateGameSizeAndColors(id, palette);
            return (await gamesService.updateUrlImage(id, name, name)) > 0;
          });
        });
        return { urlThumb: name, urlImage: name, ...getPictureLook(palette) };
      }),

    updateArtists: (names: readonly string[]) => {
      // Row and page hold the artists as one text: Ann and Bob become "Ann, Bob".
      const artists = names.join(', ');
      return editFact({ artists }, (games, id) => games.updateGameArtists(id, artists));
    },

    updatePlayers: (minPlayers: number, maxPlayers: number) =>
      editFact({ minPlayers, maxPlayers }, (games, id) =>
        games.updateGamePlayers(id, minPlayers, maxPlayers),
      ),

    updatePlayTime: (minPlayTime: number, maxPlayTime: number) =>
      editFact({ minPlayTime, maxPlayTime }, (games, id) =>
        games.updateGamePlayTime(id, minPlayTime, maxPlayTime),
      ),

    updateYear: (yearPublished: number) =>
      editFact({ yearPublished }, (games, id) => games.updateGameYear(id, yearPublished)),

    updateAge: (minAge: number) =>
      editFact({ minAge }, (games, id) => games.updateGameAge(id, minAge)),

    /** From 1 to 10; 0 takes the rating back. False when BGG has to tell the game first, and does not. */
    async updateMyRating(myRating: number): Promise<boolean> {
      // Unlike the other edits, this one can begin with a game that has no row yet, so it asks for
      // a stored game instead of giving up. The id is among the changes shown because the game may
      // have got it just now.
      const game = await getStoredGame(app);
      if (!game) return false;
      await BoardgameModule.updateMyRating(app, game, myRating);
      showChanges(app, { id: game.id, myRating });
      return true;
    },

    updateNotes: (notes: string) =>
      edit(async game => {
        await BoardgameModule.updateNotes(app, game, notes);
        return { notes };
      }),

    async updateCollection(collection: EditCollection): Promise<void> {
      await edit(async game => {
        await BoardgameModule.updateCollection(app, game, collection);
        return collection;
      });
    },

    async updateTags(tags: readonly string[]): Promise<void> {
      // The game gets its tags first; the same list then goes to the tags known to the app.
      await editFact({ tags }, (games, id) => games.updateGameTags(id, tags));
      addTags(app, tags);
    },

    /** Places in all plays of the game follow from it. */
    updateCalculateWinner: (calculateWinner: CalculateWinner) =>
      editFact({ calculateWinner }, (games, id) =>
        games.updateGameCalculateWinner(id, calculateWinner),
      ),

    /** Lets another of the user's copies stand for the game, as BGG has it by now. */
    async updateFromCopy({ collid }: ItemRef, forceUpdateImage: boolean): Promise<Problem> {
      // The copies are loaded again first, and the copy is looked up in the fresh list by its
      // collid, as the one that was tapped may be out of date.
      const problem = await loadCopies(app);
      const copy = store.getState().currentGame.copies?.find(each => each.collid === collid);
      if (problem || !copy) return problem;
      await edit(async game => {
        const palette = await app.images.getImagePaletteInfo(copy.thumbnail);
        // The order matters: the entry must be written before the row is read, or the page would
        // show the game as it was with the former copy.
        await chooseEntry(app, game.id, copy, palette, { forceUpdateImage });
        startSendingChanges(app);
        return readRow(game);
      });
      return null;
    },

    /** Tells whether BGG has taken the copy out of the collection. */
    async deleteCopy(collId: number): Promise<boolean> {
      const game = shownGame(app);
      if (!isStored(game)) return false;
      const isDeleted = await BoardgameModule.deleteCopy(app, game, collId);
      // Read after BGG has answered, so the list is the one of that moment. With three copies, the
      // page keeps two and the row gets the count 2. If the list was never loaded, there is
      // nothing to count and the stored number stays.
      const { copies } = store.getState().currentGame;
      if (isDeleted && copies) {
        const others = copies.filter(({ collid }) => collid !== collId);
        store.dispatch(LoadCurrentGameCopiesAction(others));
        await repository.gamesService.updateCopies(game.id, others.length);
      }
      // It has got what was said of the copy.
      await edit(readRow);
      return isDeleted;
    },

    /** A game can be with one friend only. */
    async lendGame(name: string): Promise<void> {
      const game = shownGame(app);
      if (!isStored(game)) return;
      // The earlier loan goes and the new one comes in one transaction, so a failure between the
      // two steps does not leave the game without either.
      await repository.transaction(async ({ lentsService }) => {
        await lentsService.deleteLentByGameId(game.id);
        await lentsService.addLent({ id: null, gameId: game.id, name, date: now() });
      });
    },

    /** The game is back. */
    endLoan: () =>
      edit(async ({ id }) => {
        await repository.lentsService.deleteLentByGameId(id);
        // The loan is not a field of the game, so there is no change to hand over.
        return {};
      }),

    /** Gives null once BGG has heard of it, or else the reason. */
    toggleFan: (): Promise<TextKey | null> =>
      inTurn('fans', async () => {
        // Read inside the turn, so a second quick tap sees the fan id that the first one brought
        // and takes it back instead of setting it twice.
        const game = shownGame(app);
        if (!game || !GameState.hasBggId(game)) return 'error_message';
        const { bggId, fanId } = game;
        const user = getBGGUser(app);
        // BGG may not have told how many there are.
        const fansWith = (change: number) => {
          // The number is read again after the answer, as it may have arrived meanwhile. An
          // unknown number stays unknown, and a known one does not fall below zero: 0 with a
          // change of -1 stays 0.
          const numFans = shownGame(app)?.numFans ?? null;
          return numFans === null ? null : Math.max(0, numFans + change);
        };
        if (fanId) {
          const answer = await app.bgg.deleteFan(user, fanId, bggId);
          if (EitherRef.hasErrors(answer)) return bggErrorText(answer.error, 'error_message');
          showChanges(app, { fanId: null, numFans: fansWith(-1) });
        } else {
          const answer = await app.bgg.setFan(user, bggId);
          if (EitherRef.hasErrors(answer)) return bggErrorText(answer.error, 'error_message');
          // The id from the answer is kept because BGG needs it to take the fan back, and because
          // its presence tells the next call which way to go.
          showChanges(app, { fanId: answer.item.fanid, numFans: fansWith(1) });
        }
        return null;
      }),

    /** Of two quick entries the second must find the row of the first. */
    async saveCustomData({ fieldId }: CustomExtraDataState, value: string): Promise<void> {
      const game = shownGame(app);
      if (!isStored(game)) return;
      await repository.transaction(async ({ customFieldsService }) => {
        // Looking for the row and saving happen in one transaction. For a first entry nothing is
        // found, and undefined is passed on in place of a stored row. The value belongs to the
        // game as a whole, so no player is named.
        const values = await customFieldsService.getCustomExtraDataByGames(game.id);
        const stored = values.find(each => each.fieldId === fieldId);
        await customFieldsService.saveCustomData(stored, {
          fieldId,
          value,
          entityId: game.id,
          playerId: null,
        });
      });
    },

    /** A line of the sheet on which the points of a play are added up. */
    addFinalScoringCategory: (category: CategoryText) =>
      editCategories((service, gameId) =>
        service.addFinalScoringCategory({ id: null, gameId, ...category }),
      ),

    updateFinalScoringCategory: (id: number, category: CategoryText) =>
      editCategories((service, gameId) =>
        service.updateFinalScoringCategory({ id, gameId, ...category }),
      ),

    // The id of the category is enough here, but the shown game must still be a stored one.
    deleteFinalScoringCategory: (id: number) =>
      editCategories(service => service.deleteFinalScoringCategoryById(id)),
  };
}
