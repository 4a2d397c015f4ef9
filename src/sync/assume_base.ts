import { dequal } from 'dequal';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayerTexts, PlayTexts, PlayVersion } from '#/models/play_texts';
import type { PlayHistory } from '#/models/repository/bgg_change_repository';
import { getLocationsByName, inShort } from '#/modules/locations';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { comparePlays } from '#/sync/conflicts';
import { findRows, isSamePerson } from '#/sync/find_rows';
import { hadName } from '#/sync/former_names';
import { writtenAs } from '#/sync/local_version';
import { textsOf, winnersOf } from '#/sync/merge';
import type { People } from '#/sync/people';
import { isBlank, isSameText, isWritten, type Texts } from '#/sync/texts';

export type Side = 'local' | 'remote';

/** How to merge a play of which an older version noted nothing. */
export type Guess = Readonly<{
  /** The side that holds where both say something else; null until the user has said so. */
  holds: Side | null;
  /** Nothing else is known of BGG, so a name there that the log lacks may be a former one. */
  isAlone: boolean;
}>;

/**
 * Earlier versions noted nothing of what BGG has, so nobody knows which side of such a play is newer. This gives the
 * base with which a merge loses nothing: what only one side says came later. Where both say something else, the base
 * is the side that does not hold.
 */
export function assumeBase(remote: PlayVersion, local: PlayVersion, holds: Side): PlayVersion {
  const choose = (name: string, there = '', here = ''): string => {
    if (isSameText(name, there, here) || isSameText(name, here, '')) return here;
    if (isSameText(name, there, '')) return there;
    if (isWritten(name)) return '';
    return holds === 'local' ? there : here;
  };
  const chooseAll = <T extends Texts>(there: T, here: T): T => {
    const names = Object.keys(here);
    return Object.fromEntries(
      names.map(name => [name, choose(name, there[name], here[name])]),
    ) as T;
  };
  const on = (side: PlayVersion, { row }: Readonly<{ row: number }>) =>
    side.players.find(player => player.row === row);
  const shared = local.players.filter(player => on(remote, player));
  const winnersHere = winnersOf(local.players);
  const winnersThere = winnersOf(remote.players);
  // Who has won belongs to the scores with which they did.
  const haveOtherScores = shared.some(({ row, score }) => {
    const other = on(remote, { row })?.score;
    return score !== '' && other !== '' && !isSameText('score', score, other);
  });
  const areWinnersOlderHere = haveOtherScores
    ? holds === 'remote'
    : choose('winners', winnersThere, winnersHere) === winnersHere;

  const both = shared.map(here => {
    const there = on(remote, here) ?? here;
    const texts = chooseAll(textsOf(there), textsOf(here));
    const { win } = areWinnersOlderHere ? here : there;
    const { person } = texts.name === here.name ? here : there;
    return { ...texts, win, person, row: here.row };
  });
  const [came, left] = [
    remote.players.filter(player => !on(local, player)),
    local.players.filter(player => !on(remote, player)),
  ];
  // If both sides have somebody whom the other one lacks, they may be the same people.
  const others = came.length > 0 && left.length > 0 ? (holds === 'local' ? came : left) : [];
  const facts = chooseAll(remote.facts, local.facts);
  const { place } = facts.location === local.facts.location ? local : remote;
  return { facts, place, players: [...both, ...others] };
}

/** Both sides say something else of these texts, and the user has yet to say which one holds. */
export type Undecided = Readonly<{ doubts: readonly TextKey[] }>;

/** What is known of such a play once the user has said which side `holds`. */
export async function assumeHistory(
  tx: RepositoryService,
  remote: PlayTexts,
  own: PlayVersion,
  people: People,
  { holds, isAlone }: Guess,
): Promise<PlayHistory | Undecided> {
  const there = await identify(tx, remote, own, people, isAlone);
  const here = writtenAs(there, own);
  const [ifLocal, ifRemote] = [assumeBase(there, here, 'local'), assumeBase(there, here, 'remote')];
  if (holds === null && !dequal(ifLocal, ifRemote)) {
    return { doubts: comparePlays(ifLocal, ifRemote) };
  }
  return { base: [holds === 'remote' ? ifRemote : ifLocal], unanswered: 0, isAssumed: false };
}

/** What BGG says, with the ids that its people and its place have here. */
async function identify(
  tx: RepositoryService,
  { facts, players }: PlayTexts,
  own: PlayVersion,
  people: People,
  isAlone: boolean,
): Promise<PlayVersion> {
  // 0 is nobody and no place here.
  const unknown = (id: number | null) => (isAlone ? (id ?? 0) : 0);
  const rows = findRows(players, own.players, [own], people.namesOf);
  const findPerson = people.find(players);
  const personOf = (player: PlayerTexts) => {
    const result = own.players.find(({ row }) => row === rows.get(player));
    if (!result) return 0;
    const isMeant = people.namesOf(result.person).some(name => isSamePerson(player, name));
    return isMeant ? result.person : (findPerson(player)?.id ?? unknown(result.person));
  };
  const findPlace = async () => {
    if (isSameText('location', facts.location, own.facts.location)) return own.place;
    if (isBlank(facts.location)) return null;
    if (await hadName(tx, 'formerLocation', own.place, facts.location)) return own.place;
    const known = (await getLocationsByName(tx)).get(inShort(facts.location));
    return known?.id ?? unknown(own.place);
  };
  return {
    facts,
    place: await findPlace(),
    players: players.map((player, index) => ({
      ...player,
      row: rows.get(player) ?? -1 - index,
      person: personOf(player),
    })),
  };
}
