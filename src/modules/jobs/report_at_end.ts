import type { Services } from '#/modules/services';
import { tableChanges } from '#/services/database/table_changes';

/**
 * For work that changes the log for minutes: the screens hear of it once, at its end, and meanwhile
 * only of what the user does.
 */
export async function reportAtEnd<T>(
  services: Services,
  work: (services: Services) => Promise<T>,
): Promise<T> {
  const repository = services.repository.reportingTo(tableChanges.hold);
  try {
    return await work({ ...services, repository });
  } finally {
    // Work that failed halfway has changed tables, too.
    tableChanges.release();
  }
}
