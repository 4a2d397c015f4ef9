import { inTurn } from '#/extensions/in_turn';
import type { EditCollection } from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import { getRecentEdits, noteEdit, noteEditAsSent, sendMissedEdits } from '#/modules/recent_edits';
import type { Services } from '#/modules/services';
import { getOrAddGame, isStored } from '#/modules/stored_game';
import { LogsModule } from '#/platform/logs_module';
import { UpdateCurrentGameAction } from '#/store/current_game';

/**
 * What the user does with the games of the collection. Changes are stored at once; if the user has
 * an account on BGG, the collection there follows, and nobody waits for it.
 */
export const BoardgameModule = {
  /**
   * Puts a game of BGG into the collection. One that is there already stays as it is. null when the
   * game is new here and BGG does not answer.
   */
  async save(services: Services, bggId: number, edit: EditCollection): Promise<GameState | null> {
    const game = await getOrAddGame(services, bggId);
    if (!game) return null;
    const isNew = !game.visible;
    if (isNew) {
      await services.repository.transaction(async ({ gamesService }) => {
        await gamesService.updateGameVisible(game.id, true);
        await gamesService.updateGameCollection(game.id, edit);
      });
    }
    follow(services, game, async user => {
      if (isNew) await noteEdit(services, 'games', game.id);
      await addToBgg(services, user, game);
    });
    return isNew ? { ...game, ...edit, visible: true } : game;
  },

  async updateMyRating(services: Services, game: GameState, rating: number): Promise<GameState> {
    if (!isStored(game)) return game;
    await services.repository.gamesService.updateMyRating(game.id, rating);
    sendEntry(services, game);
    return { ...game, myRating: rating };
  },

  async updateNotes(services: Services, game: GameState, notes: string): Promise<GameState> {
    if (!isStored(game)) return game;
    await services.repository.gamesService.updateGameNotes(game.id, notes);
    sendEntry(services, game);
    return { ...game, notes };
  },

  async updateCollection(
    services: Services,
    game: GameState,
    edit: EditCollection,
  ): Promise<GameState> {
    if (!isStored(game)) return game;
    await services.repository.gamesService.updateGameCollection(game.id, edit);
    sendEntry(services, game);
    return { ...game, ...edit };
  },

  /** A game that plays or others name stays readable for them. */
  async delete(services: Services, game: GameState): Promise<void> {
    if (!isStored(game)) return;
    const row = await services.repository.gamesService.getGameById(game.id);
    await services.repository.gamesService.deleteOrHideGame(game.id);
    // An import shows all games that BGG does not know, except those that the user has changed.
    if (!GameState.hasBggId(game)) await noteEdit(services, 'games', game.id);
    const { bggId, bggCollId } = row ?? game;
    if (!bggId || !bggCollId) return;
    follow(services, game, user => deleteEntry(services, user, bggId, bggCollId));
  },

  /** Takes one of several entries of a game out of the user's BGG collection, and tells whether. */
  async deleteCopy(services: Services, game: GameState, collId: number): Promise<boolean> {
    if (!game.bggId || !game.bggCollId) return false;
    const answer = await services.bgg.deleteGame(getBGGUser(services), game.bggId, collId);
    return !EitherRef.hasErrors(answer);
  },
};

/** Does something on BGG after all that was started before for the same game. */
function follow(
  services: Services,
  { id }: Pick<StoredGame, 'id'>,
  change: (user: BGGUserData, isLast: () => boolean) => Promise<unknown>,
): void {
  const user = getBGGUser(services);
  if (!user) return;
  inTurn(`game ${id}`, isLast => change(user, isLast)).catch(LogsModule.logErrorToDataBase);
}

/** What fails is made good by the next import, which would else bring the game back. */
async function deleteEntry(
  services: Services,
  user: BGGUserData,
  bggId: number,
  collId: number,
): Promise<void> {
  await noteEdit(services, 'deletedEntries', collId);
  const answer = await services.bgg.deleteGame(user, bggId, collId);
  if (!EitherRef.hasErrors(answer)) await noteEditAsSent(services, 'deletedEntries', collId);
}

/** The entries of the user's BGG collection without those of games that the user deleted here. */
export async function leaveOutDeletedEntries(
  services: Services,
  items: readonly ItemRef[],
): Promise<readonly ItemRef[]> {
  const deletions = await getRecentEdits(services, 'deletedEntries');
  const deleted = items.filter(({ collid }) => deletions.has(collid));
  const rows = await services.repository.gamesService.getGamesByBGGIds(deleted.map(({ id }) => id));
  // The user may have added the game again since.
  const present = new Set(rows.filter(({ visible }) => visible).map(({ bggId }) => bggId));
  const gone = new Set(deleted.filter(({ id }) => !present.has(id)));
  const user = getBGGUser(services);
  for (const { id, collid } of gone) {
    if (!user || deletions.get(collid)) continue;
    inTurn('deletions', () => deleteEntry(services, user, id, collid)).catch(
      LogsModule.logErrorToDataBase,
    );
  }
  return items.filter(item => !gone.has(item));
}

/** An entry is sent as a whole, so of several quick edits only the last has to go out. */
function sendEntry(services: Services, game: StoredGame): void {
  // Whoever is signed out now will want to find the change after the next import.
  if (game.bggCollId && !getBGGUser(services)) {
    noteEdit(services, 'games', game.id).catch(LogsModule.logErrorToDataBase);
  }
  follow(services, game, async (user, isLast) => {
    if (!isLast()) return;
    await noteEdit(services, 'games', game.id);
    await sendStoredGame(services, user, game.id);
  });
}

/** Those that were edited without a connection. */
export async function sendMissedEntries(services: Services): Promise<void> {
  const user = getBGGUser(services);
  if (!user) return;
  await sendMissedEdits(services, 'games', id =>
    inTurn(`game ${id}`, () => sendStoredGame(services, user, id)),
  );
}

/** Tells whether BGG has all that there is to send. */
async function sendStoredGame(services: Services, user: BGGUserData, id: number): Promise<boolean> {
  const row = await services.repository.gamesService.getGameById(id);
  if (!row?.visible || !row.bggId || !row.bggCollId) return true;
  const answer = await services.bgg.updateGame(user, GameState.fromRepository(row));
  if (EitherRef.hasErrors(answer)) return false;
  await noteEditAsSent(services, 'games', id);
  return true;
}

async function addToBgg(services: Services, user: BGGUserData, game: StoredGame): Promise<void> {
  const { bgg, repository } = services;
  const find = async () => {
    // Without the list nobody knows whether the game is on it, and a second copy must not be added.
    const answer = await bgg.userCollection(user.username);
    if (EitherRef.hasErrors(answer)) throw new Error(`No BGG collection for ${game.name}`);
    return answer.item.find(({ id }) => id === game.bggId);
  };
  let item = await find();
  if (!item && game.bggId) {
    await bgg.addGame(user, game.bggId);
    item = await find();
  }
  if (!item) return;
  const row = await repository.gamesService.getGameById(game.id);
  if (!row?.visible) {
    // The user has deleted it again while it was on its way.
    await deleteEntry(services, user, item.id, item.collid);
    return;
  }
  await takeOver(services, game, item);
  await sendStoredGame(services, user, game.id);
}

/** What the user has said of the game on BGG would be lost there with the first edit here. */
async function takeOver(
  { repository, store }: Services,
  game: StoredGame,
  { collid, comment, rating }: ItemRef,
): Promise<void> {
  const row = await repository.transaction(async ({ gamesService }) => {
    const before = await gamesService.getGameById(game.id);
    await gamesService.updateCollId(game.id, collid);
    // An edit since the game was added is newer.
    if (comment && before?.notes === game.notes) {
      await gamesService.updateGameNotes(game.id, comment);
    }
    if (rating && before?.myRating === game.myRating) {
      await gamesService.updateMyRating(game.id, rating);
    }
    return gamesService.getGameById(game.id);
  });
  const { currentGame } = store.getState().currentGame;
  if (!row || currentGame?.bggId !== game.bggId) return;
  const { id, bggCollId, notes, myRating } = row;
  store.dispatch(UpdateCurrentGameAction({ ...currentGame, id, bggCollId, notes, myRating }));
}
