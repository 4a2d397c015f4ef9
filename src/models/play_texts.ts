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
    'playdate' | 'length' | 'location' | 'quantity' | 'incomplete' | 'comments' | 'nowinstats'
  >;
  players: readonly PlayerTexts[];
}>;

/** The same of a play on this device, where players can be told apart whatever they are called. */
export type OwnPlayTexts = Readonly<{
  facts: PlayTexts['facts'];
  players: readonly (PlayerTexts & Readonly<{ key: string }>)[];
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
};

/** Yes and no are 1 and 0 there. */
const toText = (value: string | number | boolean | null | undefined): string =>
  String(typeof value === 'boolean' ? Number(value) : (value ?? ''));
