import { startDatabaseWorkerAhead } from '#/services/database_worker';
import '#/app/app.css';

// Small on purpose: what stands here runs before the application has been loaded.
startDatabaseWorkerAhead();
void import('#/main');
