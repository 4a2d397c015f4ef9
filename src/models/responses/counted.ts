/** A list of BGG's, with the number of entries that BGG says it has. */
export type Counted<Item> = Readonly<{ items: readonly Item[]; total: number }>;
