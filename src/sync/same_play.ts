import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { type PlayerTexts, type PlayTexts, toText } from '#/models/play_texts';
import { isSamePerson } from '#/sync/find_rows';
import { areSameTexts, hasWords } from '#/sync/texts';

export const toRemote = (play: PlayRef): PlayTexts => ({
  facts: {
    objectid: toText(play.gameId),
    playdate: play.date,
    length: toText(play.length),
    location: play.location,
    quantity: toText(play.quantity),
    incomplete: toText(play.incomplete),
    comments: play.comments,
    nowinstats: toText(play.nowinstats),
  },
  players: play.players.map(({ texts }) => texts),
});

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

type TextsToFind = Readonly<{
  facts: Partial<PlayTexts['facts']>;
  players: readonly (Pick<PlayerTexts, 'name' | 'username'> & Partial<PlayerTexts>)[];
}>;

/**
 * Whether a play in the user's log on BGG is this one, of the same game, as it went there: the same people
 * may have played it twice that day. Texts that BGG leaves out or writes in its own way do not count as a
 * difference, as a play that is not recognised would be there twice.
 */
export function isListedAs(local: TextsToFind, remote: PlayTexts): boolean {
  const left = [...local.players];
  const hasSat = (listed: PlayerTexts) => {
    const index = left.findIndex(
      player => isSamePerson(player, listed) && hasResult(player, listed),
    );
    return index >= 0 && left.splice(index, 1).length > 0;
  };
  return (
    areSameTexts(local.facts, remote.facts) &&
    local.players.length === remote.players.length &&
    remote.players.every(hasSat)
  );
}

/**
 * The same for a play to which BGG may have more texts by now: those that are empty here may have any value
 * there.
 */
export function isContainedIn(local: PlayTexts, remote: PlayTexts): boolean {
  const { comments, ...facts } = local.facts;
  const isOpen = local.players.every(({ win }) => win !== '1');
  const players = local.players.map(({ win, ...player }) => ({
    name: player.name,
    username: player.username,
    ...said(player),
    ...(!isOpen && { win }),
  }));
  return (
    hasWords(remote.facts.comments, comments) && isListedAs({ facts: said(facts), players }, remote)
  );
}

const said = <T extends object>(texts: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(texts).filter(([, text]) => text !== '' && text !== '0'),
  ) as Partial<T>;

function hasResult(
  player: TextsToFind['players'][number],
  { score, color, position, win }: PlayerTexts,
): boolean {
  const isUnknown = score === '' || player.score === undefined;
  return (
    areSameTexts({ ...said({ color, position }), win }, player) &&
    (isUnknown || Number(score) === Number(player.score))
  );
}
