import { fewAtOnce } from '#/bggapi/patience';
import type { PlayRef, PlaysRef } from '#/models/bgg_board_game/play_ref';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';

type ReadPage = (page: number) => Promise<EitherRef<PlaysRef>>;
export type ReadAllPlays = Readonly<{
  onPage?: (loaded: number, total: number) => void;
  /**
   * BGG may count more plays than it lists, for good. For who can do without them, and hears how many
   * they are; otherwise that is an error.
   */
  onMissing?: (count: number) => void;
}>;

/**
 * The whole log or an error: an import must not take a part of it for everything. A play that is
 * logged meanwhile moves the others to the next page, so then the pages are read once more.
 */
export async function readAllPlays(
  readPage: ReadPage,
  { onPage = () => {}, onMissing }: ReadAllPlays = {},
): Promise<EitherRef<readonly PlayRef[]>> {
  let pages = await readPages(readPage, onPage);
  if (pages.item && missingIn(pages.item) !== 0) pages = await readPages(readPage, onPage);
  if (EitherRef.hasErrors(pages)) return pages;
  const missing = missingIn(pages.item);
  if (missing === null || (missing > 0 && !onMissing)) return EitherRef.error({ kind: 'CHANGED' });
  if (missing > 0) onMissing?.(missing);
  return EitherRef.item(pages.item.flatMap(({ plays }) => plays));
}

/** How many plays BGG counts beside those that it lists; null when its pages do not belong together. */
function missingIn(pages: readonly PlaysRef[]): number | null {
  const [total = 0] = pages.map(page => page.total);
  const listed = pages.flatMap(({ plays }) => plays).length;
  return pages.every(page => page.total === total) ? Math.max(0, total - listed) : null;
}

async function readPages(
  readPage: ReadPage,
  onPage: NonNullable<ReadAllPlays['onPage']>,
): Promise<EitherRef<readonly PlaysRef[]>> {
  const first = await readPage(1);
  if (EitherRef.hasErrors(first)) return first;
  const { total, plays } = first.item;
  const pages = [first.item];
  let error: ErrorRef | null = null;
  const countPlays = () => pages.reduce((sum, page) => sum + page.plays.length, 0);
  onPage(plays.length, total);

  const others = plays.length > 0 ? Math.ceil(total / plays.length) - 1 : 0;
  const numbers = Array.from({ length: others }, (_, index) => index + 2);
  await fewAtOnce(numbers, async page => {
    const result = await readPage(page);
    if (EitherRef.hasErrors(result)) error = result.error;
    else pages[page - 1] = result.item;
    onPage(countPlays(), total);
    return error === null;
  });
  return error ? EitherRef.error(error) : EitherRef.item(pages);
}
