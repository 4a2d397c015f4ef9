import { dequal } from 'dequal';
import { pointInTime } from '#/extensions/date_time';
import { type PlayerTexts, type PlayTexts, type PlayVersion, resultsOf } from '#/models/play_texts';
import type { History } from '#/models/repository/bgg_change_repository';
import { findRows, type NamesOf } from '#/sync/find_rows';
import { mergeNotes } from '#/sync/merge_notes';
import { areSameTexts, hasWords, isSameText, isWritten, type Texts } from '#/sync/texts';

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
 * comments are merged sentence by sentence, and of all other texts the local one wins, as it is sent last.
 */
export function merge(remote: Texts, local: Texts, { base, unanswered }: History<Texts>): Texts {
  // BGG's lists lag behind: what it had or was sent before is no news.
  const isNews = (name: string) =>
    [local, ...base].every(version => !isSameText(name, remote[name], version[name]));
  const latest = base.at(-1);
  const mergeText = (name: string): string | undefined => {
    const [there, here] = [remote[name], local[name]];
    const before = latest?.[name] ?? '';
    // In comments, other line breaks are a change as well.
    const isChangedHere = isWritten(name) ? before !== here : !isSameText(name, before, here);
    if (!isChangedHere && isSameText(name, there, here)) return there ?? here;
    if (!isNews(name)) return here;
    if (!isChangedHere && (unanswered === 0 || !isWritten(name))) return there;
    if (!isWritten(name)) return here;
    // BGG may never have got what was sent without an answer. Then nobody has taken away what it lacks of that.
    const answered = base.at(-1 - unanswered)?.[name] ?? '';
    const isPart = hasWords(there ?? '', answered) && hasWords(here ?? '', there ?? '');
    if (unanswered > 0 && isPart) return here;
    const versions = base.map(version => version[name] ?? '');
    return mergeNotes(versions, there ?? '', here ?? '', unanswered);
  };
  const names = Object.keys(local);
  return { ...remote, ...Object.fromEntries(names.map(name => [name, mergeText(name)])) };
}

/** The history after this version has been sent to BGG. */
export function push<Version>(
  { base, unanswered }: History<Version>,
  version: Version,
  sentDate = pointInTime(),
): History<Version> {
  const isNew = !dequal(base.at(-1), version);
  return {
    base: isNew ? [...base, version] : base,
    sentDate,
    unanswered: Math.max(1, unanswered + Number(isNew)),
  };
}

/** The same for a whole play. Its players are in the order of BGG, and those whom it lacks come last. */
export function mergePlay(
  remote: PlayTexts,
  local: PlayVersion,
  { base, unanswered }: History<PlayVersion>,
  namesOf: NamesOf,
): MergedPlay {
  const rows = findRows(remote.players, local.players, base, namesOf);
  const found = new Set(rows.values());
  const isHere = (row: number) => local.players.some(player => player.row === row);
  const isNew = (row: number) =>
    !found.has(row) && base.every(({ players }) => players.every(player => player.row !== row));

  const there = remote.players.map((player, index) => ({
    ...player,
    row: rows.get(player) ?? -1 - index,
  }));
  const withWinners = ({ facts }: Pick<PlayTexts, 'facts'>, players: readonly Result[]): Texts => ({
    ...facts,
    winners: winnersOf(players.filter(({ row }) => (found.has(row) && isHere(row)) || isNew(row))),
  });
  const remoteTexts = withWinners(remote, there);
  const { winners, ...facts } = merge(remoteTexts, withWinners(local, local.players), {
    unanswered,
    base: base.map(version => withWinners(version, version.players)),
  });

  const haveWonThere = winners === remoteTexts.winners;
  const listed = remote.players.flatMap((player): MergedPlayer[] => {
    const row = rows.get(player);
    if (row === undefined) {
      const win = haveWonThere ? player.win : '0';
      return [{ texts: { ...player, win }, remote: player, local: null }];
    }
    const own = local.players.find(each => each.row === row);
    if (!own) return [];
    const known = { unanswered, base: resultsOf(base, row).map(textsOf) };
    const texts = merge(player, textsOf(own), known) as PlayerTexts;
    const { win } = haveWonThere ? player : own;
    const { username } = isSameText('name', texts.name, player.name) ? texts : own;
    return [{ texts: { ...texts, username, win }, remote: player, local: own }];
  });
  const unlisted = local.players.filter(player => {
    const versions = resultsOf(base, player.row);
    const [latest] = versions.slice(-1);
    const wasThere = latest && versions.length === base.length;
    const hasLeft = wasThere && areSameTexts(textsOf(player), textsOf(latest));
    return !found.has(player.row) && !hasLeft;
  });
  return {
    facts: facts as PlayTexts['facts'],
    left: [...found].filter(row => !isHere(row)),
    players: [
      ...listed,
      ...unlisted.map(own => ({ texts: textsOf(own), remote: null, local: own })),
    ],
  };
}

type Result = Readonly<{ row: number; win: string }>;

/** All who have won, as one text: with some of each side, a play might have two winners, or none. */
export const winnersOf = (players: readonly Result[]): string =>
  players
    .flatMap(({ row, win }) => (win === '1' ? row : []))
    .toSorted((a, b) => a - b)
    .join();

export const textsOf = ({
  row: _,
  person: __,
  ...texts
}: PlayVersion['players'][number]): PlayerTexts => texts;
