import { getStringDB } from '#/extensions/date_time';
import type { PlayerRef, PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { isSameUser } from '#/models/same_user';
import { areSameTexts, hasWords, isSameText } from '#/models/told';

type Texts<Name extends string> = Readonly<Record<Name, string>>;

export type PlayerTexts = Texts<'name' | 'username' | 'color' | 'position' | 'score' | 'win'> &
  /** Only BGG knows these. */
  Partial<Texts<'rating' | 'new'>>;

/**
 * All that BGG keeps of a play, by the names of its form. Each value is whatever somebody typed, as
 * in the score "7+3", or "".
 */
export type PlayTexts = Readonly<{
  facts: Texts<
    'playdate' | 'length' | 'location' | 'quantity' | 'incomplete' | 'comments' | 'nowinstats'
  >;
  players: readonly PlayerTexts[];
}>;

/** The same of a play on this device, where players can be told apart whatever they are called. */
export type OwnPlayTexts = Readonly<{
  facts: PlayTexts['facts'];
  players: readonly (PlayerTexts & Readonly<{ key: string }>)[];
}>;

/** A play as the lists of BGG have it, where some texts could not be read as numbers. */
export type ListedTexts = Readonly<{
  facts: PlayTexts['facts'];
  players: readonly (Pick<PlayerTexts, 'name' | 'username' | 'win'> & Partial<PlayerTexts>)[];
}>;

export const PlayTexts = {
  of(play: PlayState): OwnPlayTexts {
    const seats = new Map<number, number>();
    return {
      facts: {
        playdate: getStringDB(play.playDate),
        length: toText(play.length),
        location: toText(play.location?.name),
        quantity: toText(play.quantity),
        incomplete: toText(play.incomplete),
        comments: toText(play.notes),
        nowinstats: toText(play.noInStats),
      },
      players: play.players.map(({ player, color, seatOrder, score, winner }) => {
        // The anonymous player may take several seats.
        const seat = (seats.get(player.id) ?? 0) + 1;
        seats.set(player.id, seat);
        return {
          key: `${player.id}/${seat}`,
          name: PlayerState.getSharedName(player),
          username: toText(player.bggUsername),
          color: toText(color),
          position: toText(seatOrder || null),
          score: toText(score),
          win: toText(winner ?? false),
        };
      }),
    };
  },

  ofListed: (play: PlayRef): ListedTexts => ({
    facts: {
      playdate: play.date,
      length: toText(play.length),
      location: play.location,
      quantity: toText(play.quantity),
      incomplete: toText(play.incomplete),
      comments: play.comments,
      nowinstats: toText(play.nowinstats),
    },
    players: play.players.map(ofListedPlayer),
  }),

  /** Whether both say the same of the same people, in the same order. */
  areSame: (one: PlayTexts, other: PlayTexts): boolean =>
    areSameTexts(other.facts, one.facts) &&
    one.players.length === other.players.length &&
    other.players.every((player, index) => areSameTexts(player, one.players[index] ?? {})),

  /**
   * Whether a play in the user's log on BGG is this one, of the same game, as it went there: the same
   * people may have played it twice that day. What BGG leaves out or writes in its own way is no
   * difference, as a play that is not recognised is there twice.
   */
  isListedAs(here: TextsToFind, there: ListedTexts): boolean {
    const left = [...here.players];
    const hasSat = (listed: ListedTexts['players'][number]) => {
      const index = left.findIndex(
        player => isSamePerson(player, listed) && hasResult(player, listed),
      );
      return index >= 0 && left.splice(index, 1).length > 0;
    };
    return (
      areSameTexts(here.facts, there.facts) &&
      here.players.length === there.players.length &&
      there.players.every(hasSat)
    );
  },

  /** The same of a play to which more may have been added since: what it does not say, BGG may. */
  isContainedIn(here: PlayTexts, there: ListedTexts): boolean {
    const { comments, ...facts } = here.facts;
    const isOpen = here.players.every(({ win }) => win !== '1');
    const players = here.players.map(({ win, ...player }) => ({
      name: player.name,
      username: player.username,
      ...said(player),
      ...(!isOpen && { win }),
    }));
    return (
      hasWords(there.facts.comments, comments) &&
      PlayTexts.isListedAs({ facts: said(facts), players }, there)
    );
  },
};

type TextsToFind = Readonly<{
  facts: Partial<PlayTexts['facts']>;
  players: readonly (Pick<PlayerTexts, 'name' | 'username'> & Partial<PlayerTexts>)[];
}>;

const said = <T extends object>(texts: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(texts).filter(([, text]) => text !== '' && text !== '0'),
  ) as Partial<T>;

export const isSamePerson = (
  one: Pick<PlayerTexts, 'name' | 'username'>,
  other: Pick<PlayerTexts, 'name' | 'username'>,
): boolean =>
  one.username && other.username
    ? isSameUser(one.username, other.username)
    : isSameText('name', one.name, other.name);

function hasResult(
  player: TextsToFind['players'][number],
  { score, ...listed }: ListedTexts['players'][number],
): boolean {
  const { name: _, username: __, ...result } = listed;
  const isUnknown = score === undefined || player.score === undefined;
  return areSameTexts(result, player) && (isUnknown || Number(score) === Number(player.score));
}

const ofListedPlayer = (player: PlayerRef): ListedTexts['players'][number] => ({
  name: player.name,
  username: player.username,
  win: toText(player.win),
  ...(player.score !== null && { score: toText(player.score) }),
  ...(player.color && { color: player.color }),
  ...(player.startPosition && { position: toText(player.startPosition) }),
});

/** Yes and no are 1 and 0 there. */
const toText = (value: string | number | boolean | null | undefined): string =>
  String(typeof value === 'boolean' ? Number(value) : (value ?? ''));
