import { BggFailure } from '#/bggapi/bgg_failure';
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
  const hasChanged = answer.errors.some(({ message }) => message === BggFailure.CHANGED);
  return hasChanged ? readPages(readPage, onPage) : answer;
}

async function readPages(
  readPage: ReadPage,
  onPage: OnPage,
): Promise<EitherRef<readonly PlayRef[]>> {
  const incomplete = { message: 'not total items downloaded', code: null };
  const first = await readPage(1);
  if (EitherRef.hasErrors(first)) return EitherRef.of(null, [incomplete, ...first.errors]);
  const { total, plays } = first.item;
  const pages = [first.item];
  let errors: readonly ErrorRef[] = [];
  const all = () => pages.flatMap(page => page.plays);
  onPage(plays.length, total);

  const others = plays.length > 0 ? Math.ceil(total / plays.length) - 1 : 0;
  const numbers = Array.from({ length: others }, (_, index) => index + 2);
  await fewAtOnce(numbers, async page => {
    const result = await readPage(page);
    if (EitherRef.hasErrors(result)) errors = result.errors;
    else pages[page - 1] = result.item;
    onPage(all().length, total);
    return errors.length === 0;
  });
  if (errors.length > 0) return EitherRef.of(null, [incomplete, ...errors]);
  const isWhole = all().length === total && pages.every(page => page.total === total);
  return isWhole
    ? EitherRef.item(all())
    : EitherRef.of(null, [incomplete, { message: BggFailure.CHANGED, code: null }]);
}
