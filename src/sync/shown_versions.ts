import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayTexts, PlayVersion } from '#/models/play_texts';
import type { BggChange, PlayHistory } from '#/models/repository/bgg_change_repository';
import type { Services } from '#/modules/services';
import { arePlaysSame } from '#/sync/same_play';
import { isBlank, spelled } from '#/sync/texts';

/**
 * The versions that BGG's lists may still show after one of them has shown `remote`. Whoever puts an older one back
 * there does not do so in vain.
 */
export function leftToShow(
  { base, unanswered }: Pick<PlayHistory, 'base' | 'unanswered'>,
  remote: PlayTexts,
): readonly PlayVersion[] {
  // The same may have been sent before and after something else: then it proves nothing.
  const shown = base.findIndex(version => arePlaysSame(remote, version));
  if (shown >= 0) return base.slice(shown);
  const there = saidIn(remote);
  const versions = base.map(saidIn);
  // A text that was sent later proves that the version before it had arrived. If something of that is missing, another
  // phone may have entered the same text without having seen it. Versions without an answer prove nothing: BGG may never
  // have got them, and what they share with it may have come from there.
  const next = versions.findLastIndex((version, index) => {
    const [earlier, before] = [versions.slice(0, index), versions[index - 1]];
    const isProof = ([name, text]: [string, string]) =>
      there.get(name) === text && earlier.every(each => each.get(name) !== text);
    return (
      before &&
      index < base.length - unanswered &&
      [...version].some(isProof) &&
      [...before.keys()].every(name => there.has(name))
    );
  });
  return next > 0 ? base.slice(next - 1) : base;
}

/**
 * How many versions at the beginning of `base` a list has left behind that shows `remote` now. The list of the whole log
 * and those of single games lag behind each by itself, so what one has shown says nothing about the other.
 */
export function countOutdated(
  { base, unanswered, outdated = {} }: PlayHistory,
  remote: PlayTexts,
  list: 'log' | 'game',
): number {
  const known = outdated[list] ?? 0;
  return base.length - leftToShow({ base: base.slice(known), unanswered }, remote).length;
}

/** All that somebody has entered. */
function saidIn({ facts, players }: PlayTexts): ReadonlyMap<string, string> {
  const winners = players.flatMap(({ name, win }) => (win === '1' ? spelled('name', name) : []));
  const results = players.flatMap(({ name, color, position, score }) =>
    Object.entries({ name, color, position, score }).map(
      ([each, text]) => [`${spelled('name', name)} ${each}`, spelled(each, text)] as const,
    ),
  );
  const texts = Object.entries(facts).map(([name, text]) => [name, spelled(name, text)] as const);
  const all = [...texts, ...results, ['winners', winners.sort().join()] as const];
  return new Map(all.filter(([, text]) => !isBlank(text)));
}

/** Notes which versions of plays the user's log on BGG shows. */
export const noteShown = ({ repository }: Services, listed: readonly PlayRef[]): Promise<void> =>
  repository.transaction(async ({ bggChangesService, playsService }) => {
    const recent = await bggChangesService.getRecentChanges();
    const changes = recent.filter((change): change is BggChange<'play'> => change.kind === 'play');
    const rows = await playsService.getPlaysByIds(changes.map(({ entryId }) => entryId));
    const ids = new Map(rows.map(({ id, bggPlayId }) => [id, bggPlayId]));
    const plays = new Map(listed.map(play => [play.id, play]));
    const shown = changes.flatMap(change => {
      const id = ids.get(change.entryId);
      const play = id ? plays.get(id) : null;
      if (!play) return [];
      const log = countOutdated(change.data, play.texts, 'log');
      const outdated = { ...change.data.outdated, log };
      return log > 0 ? { ...change, data: { ...change.data, outdated } } : [];
    });
    await bggChangesService.setEachData(shown);
  });
