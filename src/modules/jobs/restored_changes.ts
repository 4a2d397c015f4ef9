export { readKnownPlays, reviseRestoredChanges } from '#/sync/restored_changes';
