import * as v from 'valibot';
import { canOpen } from '#/platform/links';

/** An address in the content of the server's owner. A tap could not open any other. */
export const webAddress = v.pipe(v.string(), v.check(canOpen, 'Expected a web address'));

/** Empty where there is nothing to open. */
export const webAddressOrNone = v.pipe(
  v.string(),
  v.check(address => !address || canOpen(address), 'Expected a web address'),
);

/** The application's pages load no other pictures. Empty where there is none. */
export const pictureAddress = v.pipe(
  v.string(),
  v.regex(/^(https:|$)/i, 'Expected an address with https'),
);
