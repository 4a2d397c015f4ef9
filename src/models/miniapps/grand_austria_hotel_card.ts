import * as v from 'valibot';

export type GrandAustriaHotelCard = Readonly<v.InferOutput<typeof GrandAustriaHotelCard>>;

export const GrandAustriaHotelCard = v.object({
  /** The number printed on the card. */
  id: v.pipe(v.number(), v.safeInteger()),
  name: v.string(),
  description: v.string(),
});
