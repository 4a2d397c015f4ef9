import { pointInTime } from '#/extensions/date_time';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayTexts, type PlayVersion } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { isSameUser } from '#/models/same_user';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { findRows } from '#/sync/find_rows';
import { type People, readPeople } from '#/sync/people';
import { pullPlay } from '#/sync/pull_play';
import { arePlaysSame, toRemote } from '#/sync/same_play';
import { isSameText } from '#/sync/texts';

/** Few enough for the page to answer taps in between. */
const PLAYS_AT_ONCE = 250;

type Listed = ReadonlyMap<number | null, PlayRef>;

/** Merges what an account says on BGG of plays that the log has. Only few of them have changed. */
export async function pullPlays(
  { repository }: Services,
  username: string,
  plays: readonly PlayRef[],
  { isFirst = false } = {},
): Promise<void> {
  if (plays.length === 0) return;
  const listed: Listed = new Map(plays.map(play => [play.id, play]));
  const noted = new Map(
    (await repository.bggChangesService.getChanges('play')).map(each => [each.entryId, each]),
  );
  const rows = await repository.playsService.getAllPlays();
  const changed = rows.filter(({ id, bggPlayId }) => {
    const [remote, change] = [listed.get(bggPlayId), noted.get(id)];
    if (!bggPlayId || !remote) return false;
    const latest =
      isSameUser(change?.username, username) && change?.doneDate && change.data.base.at(-1);
    return (
      !latest ||
      remote.comments !== latest.facts.comments ||
      !arePlaysSame(toRemote(remote), latest)
    );
  });
  for (let start = 0; start < changed.length; start += PLAYS_AT_ONCE) {
    const ids = changed.slice(start, start + PLAYS_AT_ONCE).map(({ id }) => id);
    await repository.transaction(tx => pullSome(tx, username, ids, listed, isFirst));
  }
}

async function pullSome(
  tx: RepositoryService,
  username: string,
  ids: readonly number[],
  listed: Listed,
  isFirst: boolean,
): Promise<void> {
  const { bggChangesService, playsService } = tx;
  const noted = new Map(
    (await bggChangesService.getChangesOf('play', ids)).map(each => [each.entryId, each]),
  );
  const rows = await playsService.getPlaysByIds(ids);
  const people = await readPeople(
    tx,
    rows.flatMap(({ bggPlayId }) => listed.get(bggPlayId) ?? []),
  );
  const doneDate = pointInTime();
  const found: Omit<BggChange<'play'>, 'id'>[] = [];
  for (const play of await readPlays(tx, rows)) {
    const ref = listed.get(play.bggPlayId);
    if (!ref) continue;
    const remote = toRemote(ref);
    const change = noted.get(play.id);
    const own = PlayTexts.of(play);
    const known = { base: [own], isAnswered: true, sent: null };
    // A large log that has just been imported needs no merge.
    if (!change && arePlaysSame(remote, own)) {
      found.push({ kind: 'play', entryId: play.id, username, data: known, doneDate });
      continue;
    }
    const first = isFirst ? { ...known, base: [firstVersion(own, remote, people)] } : known;
    const data = change?.data ?? first;
    const { history } = await pullPlay(tx, play, remote, data, people);
    const { restored: _, ...pulled } = { ...data, ...history };
    if (change) await bggChangesService.setData(change, pulled, username);
    else {
      const latest = { ...pulled, base: pulled.base.slice(-1) };
      found.push({ kind: 'play', entryId: play.id, username, data: latest, doneDate });
    }
  }
  await bggChangesService.noteAll(found);
}

/**
 * Older versions imported only some facts of known plays. Players, results, place and day stayed as they were
 * here, and stay until they change on BGG.
 */
function firstVersion(own: PlayVersion, remote: PlayTexts, { namesOf }: People): PlayVersion {
  const { length, quantity, comments, nowinstats } = own.facts;
  const rows = findRows(remote.players, own.players, [own], namesOf);
  const players = remote.players.map((player, index) => {
    const here = own.players.find(({ row }) => row === rows.get(player));
    // Players who were removed here have no row any more, and must not come back.
    return { ...(here ?? { ...nobody, row: -1 - index }), ...player };
  });
  const facts = { ...remote.facts, length, quantity, comments, nowinstats };
  const isSamePlace = isSameText('location', own.facts.location, remote.facts.location);
  return { facts, place: isSamePlace ? own.place : NOWHERE, players };
}

const NOWHERE = -1;
const nobody = { person: 0, color: '', position: '', score: '' };
