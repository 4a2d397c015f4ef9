/*
 * Keeps chats as rows of one table: each is turned into JSON text on the way in, and can be read
 * back or deleted only together with the rest.
 */
import type { Stored } from '#/models/repository/record';
import { RulesChatAIRepository } from '#/models/repository/rules_chat_ai_repository';
import { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** Stores the chats that answer questions about rules. */
export class RepositoryRulesService extends DatabaseService {
  readonly #rules = new Table(this, RulesChatAIRepository);

  getRules(): Promise<Stored<RulesChatAIRepository>[]> {
    return this.#rules.all();
  }

  /** If one chat cannot be stored, the others still are. */
  addRules({ items }: Readonly<{ items: readonly RulesChatAIState[] }>): Promise<void> {
    // The id is left null for the database to give. Here bggId and expansions get columns of their
    // own beside the JSON.
    const rows = items.map(item => ({
      id: null,
      bggId: item.bggId,
      expansions: item.expansions,
      chatJson: JSON.stringify(RulesChatAIState.toMap(item)),
    }));
    return this.#rules.insertAll(rows, { skipFailing: true });
  }

  deleteAllRules(): Promise<number> {
    return this.#rules.deleteAll();
  }
}
