import { DatabaseService } from '#/services/database_service';
import { RepositoryObjectsService } from '#/services/repository_objects_service';

/**
 * Everything that the log can be asked, by subject. It opens nothing until the first question, so
 * whoever needs one makes one. Changes of several subjects that belong together:
 * `repository.transaction(async tx => ...)`, asking only the services of `tx`.
 */
export class RepositoryService extends DatabaseService {
  readonly objectsService = new RepositoryObjectsService(this.inner);
}
