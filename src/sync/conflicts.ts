import { groupBy } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { eachStatus } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import type { ItemRef } from '#/models/item_ref';
import type { PlayTexts } from '#/models/play_texts';
import type { GameRepository } from '#/models/repository/game_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readManyPlays } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { Conflict } from '#/store/update_bgg';
import { versionOf } from '#/sync/local_version';
import { chooseItem, pullEntry } from '#/sync/pull_entry';
import { arePlaysSame, inOrder } from '#/sync/same_play';
import { areSameTexts, isSameText, type Texts } from '#/sync/texts';

/** What users call the texts of BGG's forms. */
const labels = {
  ...eachStatus(status => status),
  wishlistpriority: 'wishlistpriority',
  rating: 'my_rating_bgg',
  comment: 'notes',
  objectid: 'game',
  playdate: 'date',
  location: 'location',
  length: 'time',
  quantity: 'quantity',
  incomplete: 'play_incomplete',
  comments: 'notes',
  nowinstats: 'no_in_stats',
  score: 'score',
  win: 'winner',
  color: 'color',
  position: 'position',
} as const satisfies Texts & Readonly<Record<string, TextKey>>;

/** The labels of the texts that differ. */
const compare = (one: Texts, other: Texts): readonly TextKey[] =>
  Object.entries(labels).flatMap(([name, label]) =>
    isSameText(name, one[name], other[name]) ? [] : label,
  );

/** The games of which the user's collection on BGG says something else. */
export async function findGameConflicts(
  { bggChangesService }: RepositoryService,
  games: readonly Stored<GameRepository>[],
  items: readonly ItemRef[],
): Promise<readonly Conflict[]> {
  const noted = await bggChangesService.getChanges('entry');
  const entries = groupBy(items, ({ id }) => id);
  return games.flatMap(game => {
    const item = chooseItem(game, entries.get(game.bggId ?? 0) ?? []);
    if (!item) return [];
    const data = noted.get(item.id)?.data ?? null;
    const [remote, local] = [EntryTexts.ofListed(item), EntryTexts.of(game)];
    // Some notes are only here: the comments differ if an import would change them.
    const { comment } = pullEntry(game, item, data).texts;
    const texts = compare({ ...remote, comment }, local);
    const isBehind =
      data?.base.slice(0, -1).some(version => areSameTexts(remote, version)) ?? false;
    return texts.length > 0
      ? { kind: 'game', id: item.id, name: game.name, date: null, quantity: 1, texts, isBehind }
      : [];
  });
}

/** The plays of which the user's log on BGG says something else. */
export async function findPlayConflicts(
  repository: RepositoryService,
  plays: readonly Stored<PlaysRepository>[],
  listed: readonly PlayRef[],
): Promise<readonly Conflict[]> {
  const remote = new Map(listed.map(({ id, texts }) => [id, texts]));
  const ids = plays.filter(({ bggPlayId }) => remote.has(bggPlayId)).map(({ id }) => id);
  const conflicts: Conflict[] = [];
  for await (const some of readManyPlays(repository, ids)) {
    const noted = await repository.bggChangesService.getChanges(
      'play',
      some.map(({ id }) => id),
    );
    for (const play of some) {
      const there = remote.get(play.bggPlayId);
      const base = noted.get(play.id)?.data.base ?? [];
      const here = versionOf(play, base);
      if (!there || arePlaysSame(there, here)) continue;
      conflicts.push({
        kind: 'play',
        id: play.id,
        name: play.game.name,
        date: play.playDate,
        quantity: play.quantity,
        texts: comparePlays(there, here),
        isBehind: base.slice(0, -1).some(version => arePlaysSame(there, version)),
      });
    }
  }
  return conflicts;
}

/** What both say in another way, as users call it. */
export function comparePlays(remote: PlayTexts, local: PlayTexts): readonly TextKey[] {
  const [there, here] = [inOrder(remote.players), inOrder(local.players)];
  const areOthers =
    there.length !== here.length ||
    there.some(({ name }, index) => !isSameText('name', name, here[index]?.name));
  const results = there.flatMap((player, index) => compare(player, here[index] ?? {}));
  const texts = compare(remote.facts, local.facts);
  return [...new Set(areOthers ? [...texts, 'players' as const] : [...texts, ...results])];
}
