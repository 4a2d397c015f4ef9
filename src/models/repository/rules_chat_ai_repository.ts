import {
  type Column,
  integer,
  optional,
  type RowOf,
  tableRecord,
  text,
} from '#/models/repository/record';
import { readIds } from '#/models/stored_values';

const ids: Column<readonly number[]> = {
  kind: 'text',
  read: value => readIds(String(value ?? '')),
  write: list => list.join(','),
};

export type RulesChatAIRepository = RowOf<typeof RulesChatAIRepository>;

/** Chats that answer questions about the rules of a game. */
export const RulesChatAIRepository = tableRecord('RulesChatAI', {
  id: optional(integer),
  bggId: integer,
  /** JSON: { bggId, chat: [{ lang, url }] }. */
  chatJson: text,
  /** BGG ids of expansions whose rules are covered too. */
  expansions: ids,
});
