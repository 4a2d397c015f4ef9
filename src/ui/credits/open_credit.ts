/*
 * Asks BGG first and opens the page only with the answer in hand, so a failed request leaves the
 * user in place. The kind decides both the request and the route.
 */
import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import { type Problem, problemOf } from '#/lists/ask_bgg';
import type { ObjectType } from '#/models/enumerations';
import { EitherRef } from '#/models/responses/either_ref';

/** Opens what BGG says of a designer, an artist or a publisher; or tells why it cannot. */
export async function openCredit(
  app: App,
  objectId: number,
  objectType: ObjectType,
): Promise<Problem> {
  const { bgg, navigator } = app;
  // Made before the request, to tell afterwards whether the page is still wanted. If it is not,
  // nothing is pushed, and the result is null as after a success.
  const isWanted = stillHere(app);
  if (objectType === 'PUBLISHER') {
    const answer = await bgg.getBoardGameCompany(objectId);
    if (EitherRef.hasErrors(answer)) return problemOf(answer.error);
    if (isWanted()) void navigator.push('/publisher', answer.item);
    return null;
  }
  const answer = await bgg.getBoardGamePerson(objectId);
  if (EitherRef.hasErrors(answer)) return problemOf(answer.error);
  if (isWanted()) void navigator.push('/person', { person: answer.item, objectType });
  return null;
}
