import { dequal } from 'dequal';
import { getDateStringDB, readPlayDate } from '#/extensions/date_time';
import { toInteger } from '#/extensions/int';
import type { PlayState } from '#/models/play_state';
import { type PlayerTexts, PlayTexts, type PlayVersion, resultsOf } from '#/models/play_texts';
import type { PlayHistory } from '#/models/repository/bgg_change_repository';
import type { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import { findOrAddLocation } from '#/modules/locations';
import { readPlay } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { isWinnerOpen } from '#/statistics/standings';
import { assumeHistory, type Guess, type Undecided } from '#/sync/assume_base';
import { toColumns, toResult, versionOf } from '#/sync/local_version';
import { type MergedPlay, type MergedPlayer, merge, mergePlay, textsOf } from '#/sync/merge';
import type { People } from '#/sync/people';
import { arePlaysSame } from '#/sync/same_play';
import { countOutdated } from '#/sync/shown_versions';
import { isSameText, type Texts } from '#/sync/texts';

/**
 * For a transaction: merges what BGG says of a play into the log. `texts` are what both sides are to say,
 * `local` is the play here by now, and `history` has what BGG is known to say.
 */
export async function pullPlay(
  tx: RepositoryService,
  play: PlayState,
  remote: PlayTexts,
  noted: PlayHistory,
  people: People,
  guess: Guess,
): Promise<Readonly<{ texts: PlayTexts; local: PlayVersion; history: PlayHistory }> | Undecided> {
  const [assumed] = noted.isAssumed ? noted.base : [];
  const known = assumed ? await assumeHistory(tx, remote, assumed, people, guess) : noted;
  if ('doubts' in known) return known;
  const list = guess.isAlone ? 'game' : 'log';
  const count = countOutdated(known, remote, list);
  const history = { ...known, base: known.base.slice(count) };
  const before = versionOf(play, history.base);
  const merged = mergePlay(remote, before, history, people.namesOf);
  await storeFacts(tx, play, before.facts, merged.facts);
  const rows = await storePlayers(tx, play, merged.players, people);
  const stored = (await readPlay(tx, play.id)) ?? play;
  const isOpen = isWinnerOpenAgain(play, stored, merged, rows);
  if (isOpen) await tx.importService.updateResults(rows.map(row => [row, { winner: null }]));
  const now = isOpen ? ((await readPlay(tx, play.id)) ?? play) : stored;
  const versions = addRemote(history.base, remote, merged, PlayTexts.of(now), rows);
  const base = noted.isAssumed ? versions.slice(-1) : versions;
  // What BGG says by now comes after the versions without an answer, and does not make them old.
  const isNews = versions.length > history.base.length;
  const unanswered = history.unanswered && history.unanswered + Number(isNews);
  const players = merged.players.map(({ texts }) => (isOpen ? { ...texts, win: '0' } : texts));
  return {
    texts: { facts: merged.facts, players },
    local: versionOf(now, base),
    history: {
      ...history,
      // Another list may still show what this one has left behind.
      base: [...known.base.slice(0, count), ...base],
      ...(count > 0 && { outdated: { ...known.outdated, [list]: count } }),
      unanswered,
    },
  };
}

/**
 * Whether scores of both sides together contradict winners who had won by their points. Then the page of the play asks
 * again who has won, as after a correction there. Winners whom one side has marked without points, or against them, stay.
 */
function isWinnerOpenAgain(
  before: PlayState,
  now: PlayState,
  merged: MergedPlay,
  rows: readonly number[],
): boolean {
  const players = now.players.map(result => {
    const { remote } = merged.players[rows.indexOf(result.id ?? 0)] ?? {};
    return { ...result, score: toInteger(remote?.score), winner: remote?.win === '1' };
  });
  const winnersIn = ({ players }: PlayState) =>
    new Set(players.flatMap(({ id, winner }) => (winner ? id : [])));
  const winners = winnersIn(now);
  const sides = [before, { ...now, players }].filter(side => dequal(winnersIn(side), winners));
  return winners.size > 0 && sides.length > 0 && sides.every(side => isWinnerOpen(side, now));
}

/** For names on BGG that nobody and no place has here. */
const [nobody, nowhere] = [{ person: 0 }, { place: 0 }];

/** The versions of the play with what BGG says by now. Its lists lag behind: older texts are no news. */
function addRemote(
  base: readonly PlayVersion[],
  remote: PlayTexts,
  merged: MergedPlay,
  now: PlayVersion,
  rows: readonly number[],
): readonly PlayVersion[] {
  if (base.some(version => arePlaysSame(remote, version))) return base;
  const latest = base.at(-1);
  const update = <T extends Texts>(texts: T, versions: readonly Texts[]): T =>
    merge(texts, versions.at(-1) ?? texts, { base: versions, unanswered: 0 }) as T;
  const listed = merged.players.flatMap((player, index) => {
    const own = now.players.find(({ row }) => row === rows[index]);
    if (!own) return [];
    const versions = resultsOf(base, own.row);
    if (!player.remote) return versions.slice(-1);
    const texts = update(player.remote, versions.map(textsOf));
    const isCalledSo = ({ name }: PlayerTexts) => isSameText('name', name, texts.name);
    const { person } = isCalledSo(player.texts) ? own : (versions.findLast(isCalledSo) ?? nobody);
    return { ...texts, row: own.row, person };
  });
  const left = latest?.players.filter(({ row }) => merged.left.includes(row)) ?? [];
  const facts = update(
    remote.facts,
    base.map(version => version.facts),
  );
  const isThere = ({ location }: Facts) => isSameText('location', location, facts.location);
  const { place } = isThere(merged.facts)
    ? now
    : (base.findLast(version => isThere(version.facts)) ?? nowhere);
  const version = { facts, place, players: [...listed, ...left] };
  return latest && arePlaysSame(latest, version) ? base : [...base, version];
}

type Facts = PlayTexts['facts'];

async function storeFacts(
  tx: RepositoryService,
  play: PlayState,
  before: Facts,
  merged: Facts,
): Promise<void> {
  const isNew = (name: keyof Facts) => !isSameText(name, before[name], merged[name]);
  const day = getDateStringDB(readPlayDate(merged.playdate));
  const game = isNew('objectid')
    ? await tx.gamesService.getGameByBGGId(Number(merged.objectid))
    : null;
  const changes: Partial<PlaysRepository> = {
    ...toColumns(merged),
    ...(isNew('playdate') && { playDate: day + play.playDate.slice(day.length) }),
    ...(isNew('location') && { locationId: await findOrAddLocation(tx, merged.location) }),
    ...(game && { gameId: game.id }),
  };
  await tx.importService.updatePlays([[play.id, changes]]);
}

/** Returns the row of each player. Results of other players are deleted. */
async function storePlayers(
  tx: RepositoryService,
  play: PlayState,
  merged: readonly MergedPlayer[],
  people: People,
): Promise<readonly number[]> {
  // Whoever has another name than before took the place of somebody else.
  const personOf = ({ local, texts }: MergedPlayer) =>
    local && isSameText('name', local.name, texts.name) ? local.person : null;
  const newcomers = merged.filter(player => personOf(player) === null);
  const findPerson = await people.findOrAdd(
    newcomers.map(({ texts }) => texts),
    merged.flatMap(player => personOf(player) ?? []),
  );

  const rows: number[] = [];
  const changes: [number, Partial<PlayersPlaysRepository>][] = [];
  for (const player of merged) {
    const { local, texts } = player;
    const own = play.players.find(({ id }) => id === local?.row);
    const result = {
      ...toResult(texts),
      // BGG has no word for "nobody has said yet".
      ...(own?.winner === null && texts.win !== '1' && { winner: null }),
      playerId: personOf(player) ?? findPerson(texts).id,
    };
    if (local) changes.push([local.row, result]);
    rows.push(local?.row ?? (await tx.playsService.addPlayerPlay({ ...result, playId: play.id })));
  }
  await tx.importService.updateResults(changes);
  const gone = play.players.filter(({ id }) => !rows.includes(id));
  for (const { id } of gone) await tx.playsService.deletePlayersPlaysById(id);
  return rows;
}
