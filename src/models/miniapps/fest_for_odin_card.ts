export const FestForOdinCardType = [
  'AS_SOON_AS_CARD',
  'EACH_TIME_CARD',
  'ANYTIME_CARD',
  'IMMEDIATE_CARD',
] as const;
export type FestForOdinCardType = (typeof FestForOdinCardType)[number];

export type FestForOdinCard = Readonly<{
  /** The code printed on the card. */
  number: string;
  name: string;
  points: number;
  description: string;
  type: FestForOdinCardType;
}>;
