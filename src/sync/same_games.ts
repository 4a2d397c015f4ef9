import { nameToSearch, prepareToFind } from '#/extensions/find_by_name';
import { groupBy } from '#/extensions/list';
import { eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import { readTexts } from '#/models/stored_values';
import type { Services } from '#/modules/services';
import { hasOwnPicture } from '#/services/repositories/item_ref_changes';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { addOwnNotes, noteEdit } from '#/sync/entries';

type Game = Stored<GameRepository>;

/**
 * Merges games with the same BGG id, and gives all games by name, hidden ones included. A visible game is
 * kept rather than a hidden one. Call it within a transaction.
 */
export async function getGamesRemovingDuplicates(tx: RepositoryService): Promise<Game[]> {
  const read = () => tx.gamesService.getGames({ onlyVisible: false });
  const games = await read();
  const sameGames = groupBy(games.filter(GameState.hasBggId), ({ bggId }) => bggId);
  const duplicates = [...sameGames.values()].filter(({ length }) => length > 1);
  if (duplicates.length === 0) return games;
  for (const same of duplicates) {
    const [first, ...others] = same.toSorted((a, b) => b.visible - a.visible);
    if (!first) continue;
    await tx.importService.updateGames([[first.id, others.reduce(merge, first)]]);
    for (const { id } of others) await tx.gamesService.mergeGames(id, first.id);
  }
  return read();
}

/**
 * For a transaction that has stored games of BGG: a game that was added by name becomes BGG's game of
 * that name, if there is just one of each. Looks at all games, or at those of one name. Gives how many
 * were linked.
 */
export async function linkGamesByName(
  services: Services,
  tx: RepositoryService,
  onlyName?: string,
): Promise<number> {
  const wanted = onlyName === undefined ? null : prepareToFind(onlyName);
  const names = groupBy(await tx.gamesService.getNames(), nameToSearch);
  const twice = [...names].filter(([name, same]) => same.length > 1 && name === (wanted ?? name));
  const ids = twice.flatMap(([, same]) => same.map(({ id }) => id));
  const games = await tx.gamesService.getGamesByIds(ids);
  let linked = 0;
  for (const [name, same] of groupBy(games, nameToSearch)) {
    const [added, ...othersAdded] = same.filter(game => !GameState.hasBggId(game));
    const [known, ...othersKnown] = same.filter(GameState.hasBggId);
    if (!name || !added || !known || othersAdded.length > 0 || othersKnown.length > 0) continue;
    await linkGame(services, tx, added, known);
    linked++;
  }
  return linked;
}

/** For a transaction: `added`, a game that was added by name, becomes the `known` one of BGG. */
export async function linkGame(
  services: Services,
  tx: RepositoryService,
  added: Game,
  known: Game,
): Promise<void> {
  // Pages, and the form of a play that was begun, know the older row.
  const game = { ...merge(known, added), id: added.id };
  await tx.importService.updateGames([[game.id, game]]);
  await tx.gamesService.mergeGames(known.id, game.id);
  if (known.bggCollId) await noteEdit(services, tx, known, ['rating', 'status']);
}

/** Two rows turn out to be one game. Where both say something, `kept` holds, but nothing is lost. */
function merge(kept: Game, other: Game): Game {
  const missing = Object.entries(other).filter(([column]) => !kept[column as keyof Game]);
  const inCollection = [kept, other].filter(({ visible }) => visible);
  const wished = inCollection.find(({ wishlist }) => wishlist) ?? kept;
  const pictured = [kept, other].find(hasOwnPicture) ?? (kept.urlThumb ? kept : other);
  const { urlThumb, urlImage, widthImage, heightImage } = pictured;
  const { dominantColor, mutedColor, darkMutedColor } = pictured;
  return {
    ...kept,
    ...Object.fromEntries(missing),
    ...{ urlThumb, urlImage, widthImage, heightImage, dominantColor, mutedColor, darkMutedColor },
    ...eachStatus(status => Number(inCollection.some(game => game[status]))),
    wishlistpriority: wished.wishlistpriority,
    notes: addOwnNotes(kept.notes ?? '', other.notes ?? ''),
    tags: [...new Set([...readTexts(kept.tags), ...readTexts(other.tags)])].join(','),
    copies: Math.max(kept.copies, other.copies),
    addedDate: [kept.addedDate, other.addedDate].filter(Boolean).sort()[0] ?? null,
  };
}
