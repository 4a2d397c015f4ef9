import type { Database } from '#/services/database/database';

/** Named one by one, so that the index finds them: a long log has a change for each play. */
const olderKinds = `('newGame', 'comment', 'rating', 'status', 'import', 'mergedPlayer', 'formerPlays')`;

/** A play whose versions are not stored as `PlayVersion.pack` gives them. */
const isOlderPlay = `kind = 'play' AND json_array_length(data, '$.base') IS NOT 0
  AND json_type(data, '$.base[0].facts') IS NOT 'array'`;

/**
 * Older versions noted in other ways what BGG has not heard of. This runs at every start, so it looks at one
 * play only: all of them are upgraded together.
 */
export async function upgradeOlderChanges(database: Database): Promise<void> {
  const isOlder = await database.number(
    `SELECT EXISTS (SELECT 1 FROM BggChange WHERE kind IN ${olderKinds}) OR EXISTS (
       SELECT 1 FROM (SELECT kind, data FROM BggChange
         WHERE kind = 'play' AND json_array_length(data, '$.base') IS NOT 0 LIMIT 1)
       WHERE ${isOlderPlay})`,
  );
  if (!isOlder) return;
  await database.runAll([
    // Without a known version, all that the play or the part says here counts as changed.
    [
      `UPDATE BggChange SET data = '{"base":[],"isAnswered":false,"sent":null}'
       WHERE doneDate IS NULL AND ${isOlderPlay}`,
    ],
    // Each part of a game's entry had a note of its own.
    [
      `INSERT INTO BggChange (kind, entryId, username, data)
       SELECT 'entry', entryId, max(username), json_object(
         'base', json('[]'), 'isAnswered', json('true'), 'sent', NULL, 'changed',
         json_group_array(DISTINCT CASE kind WHEN 'newGame' THEN 'status' ELSE kind END))
       FROM BggChange
       WHERE doneDate IS NULL AND kind IN ('newGame', 'comment', 'rating', 'status')
       GROUP BY entryId`,
    ],
    [`UPDATE BggChange SET data = '{"gameId":null}' WHERE kind = 'deletedPlay' AND data IS NULL`],
    [`DELETE FROM BggChange WHERE kind IN ${olderKinds} OR (${isOlderPlay})`],
    // The next import notes anew what BGG says of each play.
    [`UPDATE BggNote SET data = json_remove(data, '$.hasBase') WHERE kind = 'import'`],
  ]);
}
