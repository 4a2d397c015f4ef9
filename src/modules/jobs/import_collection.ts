export { importCollection } from '#/sync/import_collection';
