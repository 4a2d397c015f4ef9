import { getStringDB } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';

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
    | 'objectid'
    | 'playdate'
    | 'length'
    | 'location'
    | 'quantity'
    | 'incomplete'
    | 'comments'
    | 'nowinstats'
  >;
  players: readonly PlayerTexts[];
}>;

/**
 * A play as it was at some time, with the ids that its place and its people have here: they are the same
 * whatever they are called. `row` is the id of the result.
 */
export type PlayVersion = Readonly<{
  facts: PlayTexts['facts'];
  place: number | null;
  players: readonly (PlayerTexts & Readonly<{ row: number; person: number }>)[];
}>;

/** One player's result in all versions that have it, the latest last. */
export const resultsOf = (
  versions: readonly PlayVersion[],
  row: number,
): readonly PlayVersion['players'][number][] =>
  versions.flatMap(({ players }) => players.find(player => player.row === row) ?? []);

const factNames = [
  'objectid',
  'playdate',
  'length',
  'location',
  'quantity',
  'incomplete',
  'comments',
  'nowinstats',
] as const;
const playerNames = ['name', 'username', 'color', 'position', 'score', 'win'] as const;

type Packed = Readonly<{
  facts: readonly (string | null)[];
  place: number | null;
  players: readonly (readonly (string | number | null)[])[];
}>;

const valuesOf = <Name extends string>(
  names: readonly Name[],
  texts: Partial<Record<Name, string>>,
) => names.map(name => texts[name] ?? null);

/** Without those that nobody knows. */
const textsOf = (names: readonly string[], values: readonly (string | number | null)[]) =>
  Object.fromEntries(
    names.flatMap((name, index) => (values[index] === null ? [] : [[name, values[index]]])),
  );

/** Without the names of its texts: the database and backups have one for each play. */
export const PlayVersion = {
  pack: ({ facts, place, players }: PlayVersion): Packed => ({
    facts: valuesOf(factNames, facts),
    place,
    players: players.map(({ row, person, ...texts }) => [
      row,
      person,
      ...valuesOf(playerNames, texts),
    ]),
  }),

  unpack: ({ facts, place, players }: Packed): PlayVersion => ({
    facts: textsOf(factNames, facts) as PlayVersion['facts'],
    place,
    players: players.map(([row, person, ...values]) => ({
      row: Number(row),
      person: Number(person),
      ...(textsOf(playerNames, values) as PlayerTexts),
    })),
  }),
};

export const PlayTexts = {
  of: (play: PlayState): PlayVersion => ({
    facts: {
      objectid: toText(play.game.bggId),
      playdate: getStringDB(play.playDate),
      length: toText(play.length),
      location: toText(play.location?.name),
      quantity: toText(play.quantity),
      incomplete: toText(play.incomplete),
      comments: toText(play.notes),
      nowinstats: toText(play.noInStats),
    },
    place: play.location?.id ?? null,
    players: play.players.map(({ id, player, color, seatOrder, score, winner }) => ({
      row: id,
      person: player.id,
      name: PlayerState.getSharedName(player),
      username: toText(player.bggUsername),
      color: toText(color),
      position: toText(seatOrder || null),
      score: toText(score),
      win: toText(winner ?? false),
    })),
  }),
};

/** Yes and no are 1 and 0 there. */
export const toText = (value: string | number | boolean | null | undefined): string =>
  String(typeof value === 'boolean' ? Number(value) : (value ?? ''));
