import { dequal } from 'dequal';
import { pointInTime } from '#/extensions/date_time';
import type { PlayerTexts, PlayTexts, PlayVersion } from '#/models/play_texts';
import type { History } from '#/models/repository/bgg_change_repository';
import { findRows, type NamesOf } from '#/sync/find_rows';
import { areSameTexts, isSameText, isWritten, joinTexts, type Texts } from '#/sync/texts';

/** Somebody at the table after a merge, with what each side had. */
export type MergedPlayer = Readonly<{
  texts: PlayerTexts;
  remote: PlayerTexts | null;
  local: PlayVersion['players'][number] | null;
}>;
export type MergedPlay = Readonly<{
  facts: PlayTexts['facts'];
  players: readonly MergedPlayer[];
  /** The results of players whom BGG has, but who were removed here. */
  left: readonly number[];
}>;

/**
 * Merges each text by itself. If it was changed on one side only, that side wins. If both have changed it,
 * comments are joined, and of all other texts the local one wins, as it is sent last.
 */
export function merge(remote: Texts, local: Texts, history: History<Texts>): Texts {
  const { base, isAnswered, restored } = history;
  const names = Object.keys(local);
  if (restored) {
    // A restored edit may have been sent, and corrected since. It holds only if nothing else has happened.
    const versions = [restored, ...base];
    const isAsBefore = names.every(name =>
      versions.some(version => isSameText(name, remote[name], version[name])),
    );
    const known = isAsBefore ? [...base, restored] : [restored];
    return merge(remote, local, { base: known, isAnswered: false });
  }
  // BGG's lists lag behind: what it had or was sent before is no news.
  const isNews = (name: string) =>
    [local, ...base].every(version => !isSameText(name, remote[name], version[name]));
  const latest = base.at(-1);
  const mergeText = (name: string): string | undefined => {
    const [there, here] = [remote[name], local[name]];
    const isChangedHere = (latest?.[name] ?? '') !== here;
    if (!isChangedHere && isSameText(name, there, here)) return there ?? here;
    if (!isNews(name)) return here;
    if (isWritten(name) && (isChangedHere || !isAnswered)) {
      return joinTexts(there ?? '', here ?? '');
    }
    return isChangedHere ? here : there;
  };
  return { ...remote, ...Object.fromEntries(names.map(name => [name, mergeText(name)])) };
}

/** The history after this version has been sent to BGG. */
export function push<Version>(
  { base, isAnswered, unanswered = 0 }: History<Version>,
  version: Version,
): Omit<History<Version>, 'restored'> {
  const others = base.filter(each => !dequal(each, version));
  const isNew = others.length === base.length;
  return {
    base: [...others, version],
    sentDate: pointInTime(),
    isAnswered: false,
    unanswered: isAnswered ? 1 : unanswered + Number(isNew),
  };
}

/** The same for a whole play. Its players are in the order of BGG, and those whom it lacks come last. */
export function mergePlay(
  remote: PlayTexts,
  local: PlayVersion,
  history: History<PlayVersion>,
  namesOf: NamesOf,
): MergedPlay {
  const { base, restored } = history;
  const versionsOf = (row: number) =>
    base.flatMap(({ players }) => players.find(player => player.row === row) ?? []);
  const rows = findRows(remote.players, local.players, base, namesOf);

  const listed = remote.players.flatMap((player): MergedPlayer[] => {
    const row = rows.get(player);
    if (row === undefined) return [{ texts: player, remote: player, local: null }];
    const own = local.players.find(each => each.row === row);
    if (!own) return [];
    const old = restored?.players.find(each => each.row === row);
    const texts = merge(player, textsOf(own), {
      isAnswered: history.isAnswered,
      base: versionsOf(row).map(textsOf),
      ...(old && { restored: textsOf(old) }),
    });
    return [{ texts: texts as PlayerTexts, remote: player, local: own }];
  });
  const found = new Set(rows.values());
  const isHere = (row: number) => local.players.some(player => player.row === row);
  const unlisted = local.players.filter(player => {
    const versions = versionsOf(player.row);
    const [latest] = versions.slice(-1);
    const wasThere = latest && versions.length === base.length;
    const hasLeft = wasThere && areSameTexts(textsOf(player), textsOf(latest));
    return !found.has(player.row) && !hasLeft;
  });
  return {
    facts: merge(remote.facts, local.facts, {
      isAnswered: history.isAnswered,
      base: base.map(({ facts }) => facts),
      ...(restored && { restored: restored.facts }),
    }) as PlayTexts['facts'],
    left: [...found].filter(row => !isHere(row)),
    players: [
      ...listed,
      ...unlisted.map(own => ({ texts: textsOf(own), remote: null, local: own })),
    ],
  };
}

export const textsOf = ({
  row: _,
  person: __,
  ...texts
}: PlayVersion['players'][number]): PlayerTexts => texts;
