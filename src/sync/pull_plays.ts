import { pointInTime } from '#/extensions/date_time';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayTexts } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { isSameUser } from '#/models/same_user';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { Guess, Side, Undecided } from '#/sync/assume_base';
import { assumed, unsent } from '#/sync/change_plays';
import { readPeople } from '#/sync/people';
import { pullPlay } from '#/sync/pull_play';
import { arePlaysSame } from '#/sync/same_play';

/** Few enough for the page to answer taps in between. */
const PLAYS_AT_ONCE = 250;

type Listed = ReadonlyMap<number | null, PlayRef>;
type UndecidedPlay = PlayRef & Undecided;

/**
 * Merges what an account says on BGG of plays that the log has. Only few of them have changed. Returns those that stay
 * as they are until the user says which side `holds`.
 */
export async function pullPlays(
  { repository }: Services,
  username: string,
  plays: readonly PlayRef[],
  holds: Side | null = null,
): Promise<readonly UndecidedPlay[]> {
  if (plays.length === 0) return [];
  const listed: Listed = new Map(plays.map(play => [play.id, play]));
  const noted = await repository.bggChangesService.getChanges('play');
  const rows = await repository.playsService.getAllPlays();
  const changed = rows.filter(({ id, bggPlayId }) => {
    const [remote, change] = [listed.get(bggPlayId), noted.get(id)];
    if (!bggPlayId || !remote) return false;
    const latest =
      isSameUser(change?.username, username) && change?.doneDate && change.data.base.at(-1);
    return (
      !latest || remote.comments !== latest.facts.comments || !arePlaysSame(remote.texts, latest)
    );
  });
  const undecided: UndecidedPlay[] = [];
  for (let start = 0; start < changed.length; start += PLAYS_AT_ONCE) {
    const ids = changed.slice(start, start + PLAYS_AT_ONCE).map(({ id }) => id);
    const pull = (tx: RepositoryService) =>
      pullSome(tx, username, ids, listed, { holds, isAlone: false });
    undecided.push(...(await repository.transaction(pull)));
  }
  return undecided;
}

async function pullSome(
  tx: RepositoryService,
  username: string,
  ids: readonly number[],
  listed: Listed,
  guess: Guess,
): Promise<readonly UndecidedPlay[]> {
  const { bggChangesService, playsService } = tx;
  const noted = await bggChangesService.getChanges('play', ids);
  const rows = await playsService.getPlaysByIds(ids);
  const people = await readPeople(tx);
  const doneDate = pointInTime();
  const found: Omit<BggChange<'play'>, 'id'>[] = [];
  const undecided: UndecidedPlay[] = [];
  for (const play of await readPlays(tx, rows)) {
    const ref = listed.get(play.bggPlayId);
    if (!ref) continue;
    const remote = ref.texts;
    const change = noted.get(play.id);
    const own = PlayTexts.of(play);
    const data = change?.data ?? assumed(play);
    // A large log that has just been imported needs no merge.
    const isSame = !change && arePlaysSame(remote, own);
    const pulled = isSame
      ? { texts: remote, history: { ...unsent, base: [own] } }
      : await pullPlay(tx, play, remote, data, people, guess);
    if ('doubts' in pulled) undecided.push({ ...ref, ...pulled });
    else if (change && !data.isAssumed) {
      await bggChangesService.setData(change, { ...data, ...pulled.history }, username);
    } else {
      const isDone = isSame || arePlaysSame(remote, pulled.texts);
      const note = { kind: 'play', entryId: play.id, username, data: pulled.history } as const;
      found.push({ ...note, doneDate: isDone ? doneDate : null });
    }
  }
  await bggChangesService.noteAll(found);
  return undecided;
}
