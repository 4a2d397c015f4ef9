/*
 * Describes the rows of the Location table; the name is required, the colour optional.
 */
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

export type LocationRepository = RowOf<typeof LocationRepository>;

export const LocationRepository = tableRecord('Location', {
  id: optional(integer),
  name: text,
  color: optional(text),
});
