import { dequal } from 'dequal';
import {
  collectionStatuses,
  type EditCollection,
  type EntryPart,
  noStatus,
} from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { getOrAddGame, isStored } from '#/modules/stored_game';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { accountOf, ownerOf } from '#/sync/accounts';
import { keepTexts, noteEdit, noteNewEntry, unknownEntry } from '#/sync/entries';
import { readRemoteEntries } from '#/sync/read_remote';
import { linkGame } from '#/sync/same_games';
import { startSendingChanges } from '#/sync/start_sending';

/**
 * Operations on the games of the collection. Changes are stored at once. If an account is connected, the
 * collection on BGG is changed in the background.
 */
export const BoardgameModule = {
  /**
   * Puts a game of BGG into the collection. A game that is there already keeps its statuses, unless it has
   * none, as after it was added by name. null when the game is new here and BGG does not answer.
   */
  async save(services: Services, bggId: number, edit: EditCollection): Promise<StoredGame | null> {
    const game = await getOrAddGame(services, bggId);
    if (!game) return null;
    const isNew = !game.visible;
    const hasStatus = collectionStatuses.some(status => game[status]);
    const joins = isNew || (!game.bggCollId && !hasStatus);
    await services.repository.transaction(async tx => {
      if (joins) await join(services, tx, game, edit);
      else if (!game.bggCollId) {
        await noteNewEntry(tx, await accountOf(services, tx), game.id, { joins: false });
      }
    });
    startSendingChanges(services);
    return joins ? { ...game, ...edit, bggCollId: null, copies: 1, visible: true } : game;
  },

  /**
   * A game that was added by name becomes this one of BGG, with all that belongs to either. If it is in the
   * collection, it joins the one on BGG, too.
   */
  async link(services: Services, added: StoredGame, found: StoredGame): Promise<void> {
    await services.repository.transaction(async tx => {
      const { gamesService } = tx;
      const game = await gamesService.getGameById(added.id);
      const known = await gamesService.getGameById(found.id);
      // The name alone may have linked them already.
      if (game && known && game.id !== known.id) await linkGame(services, tx, game, known);
      const linked = await gamesService.getGameById(added.id);
      if (linked?.visible && !linked.bggCollId) {
        await noteNewEntry(tx, await accountOf(services, tx), linked.id, { joins: false });
      }
    });
    startSendingChanges(services);
  },

  /** BGG keeps ratings with the collection: a game that is not in it joins it with its rating. */
  async updateMyRating(services: Services, game: GameState, rating: number): Promise<GameState> {
    if (!isStored(game)) return game;
    await edit(services, game, 'rating', async (tx, stored) => {
      if (rating && !stored.visible) await join(services, tx, stored, noStatus);
      await tx.gamesService.updateMyRating(game.id, rating);
    });
    return { ...game, myRating: rating };
  },

  async updateNotes(services: Services, game: GameState, notes: string): Promise<GameState> {
    if (!isStored(game)) return game;
    await edit(services, game, 'comment', ({ gamesService }) =>
      gamesService.updateGameNotes(game.id, notes),
    );
    return { ...game, notes };
  },

  async updateCollection(
    services: Services,
    game: GameState,
    collection: EditCollection,
  ): Promise<GameState> {
    if (!isStored(game)) return game;
    await edit(services, game, 'status', ({ gamesService }) =>
      gamesService.updateGameCollection(game.id, collection),
    );
    return { ...game, ...collection };
  },

  /** A game that plays or others name stays readable for them. */
  async delete(services: Services, game: GameState): Promise<void> {
    if (!isStored(game)) return;
    await services.repository.transaction(async tx => {
      await noteDeletion(services, tx, game.id);
      await tx.gamesService.deleteOrHideGame(game.id);
    });
    startSendingChanges(services);
  },

  /** Takes one of several entries of a game out of the user's BGG collection, and tells whether. */
  async deleteCopy(services: Services, game: StoredGame, collId: number): Promise<boolean> {
    const { bgg, repository } = services;
    const user = getBGGUser(services);
    const { id, bggId, bggCollId } = game;
    if (!user || !bggId || !bggCollId) return false;
    const listed = await readRemoteEntries(services, user, bggId, collId);
    if (EitherRef.hasErrors(listed)) return false;
    const copy = listed.item.find(({ collid }) => collid === collId);
    // The answer to an earlier deletion may have got lost.
    if (!copy) return true;
    await repository.transaction(tx => keepTexts(services, tx, id, copy));
    const answer = await bgg.deleteGame(user, bggId, collId);
    startSendingChanges(services);
    if (!EitherRef.hasErrors(answer)) return true;
    const left = await readRemoteEntries(services, user, bggId, collId);
    return left.item?.every(({ collid }) => collid !== collId) ?? false;
  },
};

/** BGG hears of what has really changed, if it has an entry of the game or will get one. */
async function edit(
  services: Services,
  { id }: StoredGame,
  part: EntryPart,
  change: (tx: RepositoryService, game: StoredGame) => Promise<unknown>,
): Promise<void> {
  await services.repository.transaction(async tx => {
    const before = await tx.gamesService.getGameById(id);
    if (!before) return;
    await change(tx, GameState.fromRepository(before));
    const game = await tx.gamesService.getGameById(id);
    if (!game?.visible || dequal(game, before)) return;
    const concernsBgg =
      game.bggCollId || (await tx.bggChangesService.getChange('entry', game.bggId ?? 0));
    if (concernsBgg) await noteEdit(services, tx, before, [part]);
  });
  startSendingChanges(services);
}

/** For the transaction that puts a game into the collection. */
async function join(
  services: Services,
  tx: RepositoryService,
  { id }: StoredGame,
  edit: EditCollection,
): Promise<void> {
  await tx.gamesService.updateGameVisible(id, true);
  await tx.gamesService.updateGameCollection(id, edit);
  await noteNewEntry(tx, await accountOf(services, tx), id, { joins: true });
}

/** For the transaction that deletes a game, before it does so. */
async function noteDeletion(services: Services, tx: RepositoryService, id: number): Promise<void> {
  const { gamesService, bggChangesService, bggNotesService } = tx;
  const game = await gamesService.getGameById(id);
  if (!game) return;
  if (!GameState.hasBggId(game)) {
    await bggNotesService.add('deletedGame', {}, { entryId: id });
    return;
  }
  const noted = await bggChangesService.getChange('entry', game.bggId);
  if (!game.bggCollId && !noted) return;
  const { name, bggId, bggCollId: collId } = game;
  const lastImport = await bggNotesService.getImport();
  const lastCollId = Math.max(lastImport?.data.lastCollId ?? 0, collId ?? 0);
  // BGG may have added the game without having told its entry yet.
  const isUnknown = noted?.data.addedDate && !collId;
  await bggChangesService.note('entry', bggId, {
    username: noted?.username ?? (await ownerOf(services, tx, game)),
    data: {
      ...noted?.data,
      ...unknownEntry,
      deletion: { name, collId, lastCollId: isUnknown ? null : lastCollId },
    },
  });
}
