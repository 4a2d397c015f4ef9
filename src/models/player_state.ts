export type PlayerState = Readonly<{
  /** 0 for a player who is not stored yet. */
  id: number;
  name: string;
  /** ARGB hex. */
  color: string | null;
  /** The owner of the device. */
  me: boolean;
  /** The name of a file in the pictures folder. */
  image: string | null;
  bggUsername: string | null;
  isAnonymous: boolean;
  isAutoma: boolean;
  countPlays: number | null;
  winner: boolean | null;
}>;
