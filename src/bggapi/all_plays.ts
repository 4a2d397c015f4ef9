import { fewAtOnce } from '#/bggapi/patience';
import type { PlayRef, PlaysRef } from '#/models/bgg_board_game/play_ref';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';

type ReadPage = (page: number) => Promise<EitherRef<PlaysRef>>;
export type OnPage = (loaded: number, total: number) => void;

/**
 * The whole log or an error: an import must not take a part of it for everything. A play that is
 * logged meanwhile moves the others to the next page, so then the pages are read once more.
 */
export async function readAllPlays(
  readPage: ReadPage,
  onPage: OnPage = () => {},
): Promise<EitherRef<readonly PlayRef[]>> {
  const answer = await readPages(readPage, onPage);
  return answer.error?.kind === 'CHANGED' ? readPages(readPage, onPage) : answer;
}

async function readPages(
  readPage: ReadPage,
  onPage: OnPage,
): Promise<EitherRef<readonly PlayRef[]>> {
  const first = await readPage(1);
  if (EitherRef.hasErrors(first)) return first;
  const { total, plays } = first.item;
  const pages = [first.item];
  let error: ErrorRef | null = null;
  const all = () => pages.flatMap(page => page.plays);
  onPage(plays.length, total);

  const others = plays.length > 0 ? Math.ceil(total / plays.length) - 1 : 0;
  const numbers = Array.from({ length: others }, (_, index) => index + 2);
  await fewAtOnce(numbers, async page => {
    const result = await readPage(page);
    if (EitherRef.hasErrors(result)) error = result.error;
    else pages[page - 1] = result.item;
    onPage(all().length, total);
    return error === null;
  });
  if (error) return EitherRef.error(error);
  const isWhole = all().length === total && pages.every(page => page.total === total);
  return isWhole ? EitherRef.item(all()) : EitherRef.error({ kind: 'CHANGED' });
}
