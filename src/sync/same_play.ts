import { factNames, type PlayerTexts, type PlayTexts } from '#/models/play_texts';
import { isSamePerson } from '#/sync/find_rows';
import { areSameTexts, hasWords, isSameText } from '#/sync/texts';

/** Whether both say the same of the same people, in whatever order. */
export function arePlaysSame(remote: PlayTexts, other: PlayTexts): boolean {
  const others = inOrder(other.players);
  return (
    areSameTexts(remote.facts, other.facts) &&
    remote.players.length === others.length &&
    inOrder(remote.players).every((player, index) => areSameTexts(player, others[index] ?? {}))
  );
}

function inOrder(players: PlayTexts['players']): PlayTexts['players'] {
  const keyOf = ({ name, score, position }: PlayerTexts) => `${name}/${score}/${position}`;
  return players.toSorted((a, b) => (keyOf(a) < keyOf(b) ? -1 : 1));
}

/**
 * Whether a play in the user's log on BGG is this one, as it went there: the same people may have played the
 * game twice that day. Texts that BGG leaves out or writes in its own way do not count as a difference, as a play
 * that is not recognised would be there twice. If it was copied to another device, more may have been written
 * there, where nothing stands here.
 */
export function isListedAs(local: PlayTexts, remote: PlayTexts, isCopied: boolean): boolean {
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
    (listed.score === '' ||
      Number(listed.score) === Number(own.score) ||
      isSame('score', own.score, listed.score));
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

const isBlank = (text: string | undefined): boolean => !text || text === '0';
