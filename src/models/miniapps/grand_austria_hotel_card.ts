export type GrandAustriaHotelCard = Readonly<{
  /** The number printed on the card. */
  id: number;
  name: string;
  description: string;
}>;
