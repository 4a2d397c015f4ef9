import { getStringDB } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';

export const factNames = [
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

type Texts<Names extends readonly string[]> = Readonly<Record<Names[number], string>>;

export type PlayerTexts = Texts<typeof playerNames> &
  /** Only BGG knows these. */
  Partial<Texts<['rating', 'new']>>;

/**
 * All that BGG keeps of a play, by the names of its form. Each value is whatever somebody typed, as
 * in the score "7+3", or "".
 */
export type PlayTexts = Readonly<{
  facts: Texts<typeof factNames>;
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

type Packed = Readonly<{
  facts: readonly string[];
  place: number | null;
  players: readonly (readonly (string | number)[])[];
}>;

const storedNames = ['row', 'person', ...playerNames] as const;

const fromValues = <T>(names: readonly string[], values: readonly unknown[]): T =>
  Object.fromEntries(names.map((name, index) => [name, values[index] ?? ''])) as T;

/** Without the names of its texts: the database and backups have one for each play. */
export const PlayVersion = {
  pack: ({ facts, place, players }: PlayVersion): Packed => ({
    facts: factNames.map(name => facts[name]),
    place,
    players: players.map(player => storedNames.map(name => player[name])),
  }),

  unpack: ({ facts, place, players }: Packed): PlayVersion => ({
    facts: fromValues(factNames, facts),
    place,
    players: players.map(values => fromValues(storedNames, values)),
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
