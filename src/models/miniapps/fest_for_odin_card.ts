/*
 * Describes a card and checks its data with valibot. The one list of card types serves both the
 * TypeScript union and the check at run time, so a type added there is known to both.
 */
import * as v from 'valibot';

export const FestForOdinCardType = [
  'AS_SOON_AS_CARD',
  'EACH_TIME_CARD',
  'ANYTIME_CARD',
  'IMMEDIATE_CARD',
] as const;
export type FestForOdinCardType = (typeof FestForOdinCardType)[number];

export type FestForOdinCard = Readonly<v.InferOutput<typeof FestForOdinCard>>;

export const FestForOdinCard = v.object({
  /** The code printed on the card. */
  number: v.string(),
  name: v.string(),
  points: v.pipe(v.number(), v.safeInteger()),
  description: v.string(),
  type: v.picklist(FestForOdinCardType),
});
