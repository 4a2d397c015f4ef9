import { getDateStringDB } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { factNames, type PlayerTexts, type PlayTexts, type PlayVersion } from '#/models/play_texts';
import { isSamePerson, pairUp } from '#/sync/find_rows';
import { areSameTexts, hasWords, isBlank, isSameText, spelled } from '#/sync/texts';

/** Whether both say the same of the same people, in whatever order. */
export function arePlaysSame(remote: PlayTexts, other: PlayTexts): boolean {
  const others = inOrder(other.players);
  return (
    areSameTexts(remote.facts, other.facts) &&
    remote.players.length === others.length &&
    inOrder(remote.players).every((player, index) => areSameTexts(player, others[index] ?? {}))
  );
}

/** In the same order on both sides, however each one spells their texts: "AUTOMA" is "Automa". */
export function inOrder(players: PlayTexts['players']): PlayTexts['players'] {
  const keyOf = (player: PlayerTexts) =>
    (['name', 'score', 'position'] as const).map(name => spelled(name, player[name])).join('/');
  return players.toSorted((a, b) => (keyOf(a) < keyOf(b) ? -1 : 1));
}

/** A version in which BGG may have a play that has no id there yet. */
export type SentPlay = Readonly<{
  /** The id of the play here. */
  id: number;
  texts: PlayVersion;
  /** How many versions were sent after this one. */
  age: number;
  /** It may have been sent from elsewhere, and changed there. */
  isCopied: boolean;
}>;

/**
 * Which of the plays sent from here each one in the user's log on BGG is. A rematch begins as its match did, so what
 * was sent last is looked for before all older versions, and what may have been changed elsewhere comes last.
 */
export function findSent<Play extends Pick<PlayRef, 'id' | 'gameId' | 'date' | 'texts'>>(
  listed: readonly Play[],
  sent: readonly SentPlay[],
): ReadonlyMap<Play, SentPlay> {
  const dayOf = (gameId: number | string, date: string) => `${gameId} ${getDateStringDB(date)}`;
  const byDay = groupBy(sent, ({ texts: { facts } }) => dayOf(facts.objectid, facts.playdate));
  const ages = [...new Set(sent.map(({ age }) => age))].toSorted((a, b) => a - b);
  const marks = [false, true].flatMap(isChanged =>
    ages.map(age => ({ gameId, date, texts }: Play) => {
      const those = byDay.get(dayOf(gameId, date)) ?? [];
      return those.filter(
        play =>
          play.age === age &&
          (play.isCopied || !isChanged) &&
          wasSentAs(play.texts, texts, isChanged),
      );
    }),
  );
  // Of plays that are alike, the first one here is the first one there.
  return pairUp(
    listed.toSorted((a, b) => (a.id ?? 0) - (b.id ?? 0)),
    marks,
  );
}

/**
 * Whether a play on BGG is this one, as it went there. Texts that BGG leaves out or writes in its own way do not count
 * as a difference, as a play that is not recognised would be there twice. If it was copied to another device, more may
 * have been written there, where nothing stands here.
 */
function wasSentAs(local: PlayTexts, remote: PlayTexts, isCopied: boolean): boolean {
  const isOpen = local.players.every(({ win }) => win !== '1');
  const isSame = (name: string, own = '', listed: string | undefined): boolean => {
    if (isSameText(name, own, listed)) return true;
    if (name === 'comments') return isCopied && hasWords(listed ?? '', own);
    return isCopied && isBlank(own) && (name !== 'win' || isOpen);
  };
  const isSameResult = (own: PlayerTexts, listed: PlayerTexts) =>
    isSamePerson(own, listed) &&
    isSame('win', own.win, listed.win) &&
    (['color', 'position'] as const).every(
      name => isBlank(listed[name]) || isSame(name, own[name], listed[name]),
    ) &&
    (Number(listed.score) === Number(own.score) || isSame('score', own.score, listed.score));
  const left = [...local.players];
  const hasSat = (listed: PlayerTexts) => {
    const index = left.findIndex(own => isSameResult(own, listed));
    return index >= 0 && left.splice(index, 1).length > 0;
  };
  return (
    factNames.every(name => isSame(name, local.facts[name], remote.facts[name])) &&
    local.players.length === remote.players.length &&
    remote.players.every(hasSat)
  );
}
