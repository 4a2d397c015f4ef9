import { fewAtOnce } from '#/bggapi/patience';
import type { PlayRef, PlaysRef } from '#/models/bgg_board_game/play_ref';
import type { Counted } from '#/models/responses/counted';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';

type ReadPage = (page: number) => Promise<EitherRef<PlaysRef>>;
export type OnPage = (loaded: number, total: number) => void;

/**
 * All pages of a log, each play once. A play that is logged meanwhile moves the others to the next page:
 * then the pages do not belong together, which is an error.
 */
export async function readAllPlays(
  readPage: ReadPage,
  onPage: OnPage = () => {},
): Promise<EitherRef<Counted<PlayRef>>> {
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
  if (error) return EitherRef.error(error);
  if (pages.some(page => page.total !== total)) return EitherRef.error({ kind: 'CHANGED' });
  const items = new Map(pages.flatMap(page => page.plays.map(play => [play.id, play])));
  return EitherRef.item({ items: [...items.values()], total });
}
