/*
 * Measures each stored challenge against the results of the device's owner and puts the outcome
 * into the store. The results are read once, from the earliest day that any challenge needs, and
 * then filtered for each challenge in turn. Without an owner or without challenges the list is
 * empty and no results are read.
 */
import { takeBreaks } from '#/async/take_breaks';
import { addDays, getYear, now } from '#/extensions/date_time';
import { reading } from '#/lists/reading';
import { ChallengeState } from '#/models/challenge_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import type { Services } from '#/modules/services';
import { PlaysCommons } from '#/statistics/plays_commons';
import { LoadChallengesAction } from '#/store/challenges';

/** Every challenge with how far the owner of the device has come. */
export const updateChallenges = reading(
  ['Challenge', 'Plays', 'PlayersPlays', 'Player', 'BoardGame'],
  async (services: Services, show): Promise<void> =>
    show(LoadChallengesAction(await readChallenges(services))),
);

async function readChallenges({ repository }: Services): Promise<ChallengeState[]> {
  const me = await repository.playersService.getPlayerMe();
  if (!me) return [];
  const rows = await repository.challengesService.getChallenges();
  const challenges = rows.map(ChallengeState.fromRepository);
  // ISO dates sort as text, so the first one is the earliest. With no challenges the default makes
  // it null.
  const [start = null] = challenges.map(ChallengeState.getFirstDay).sort();
  if (start === null) return [];
  const results = await readResults(repository, me.id, start);
  const measured: ChallengeState[] = [];
  const breathe = takeBreaks();
  for (const challenge of challenges) {
    const counted = PlaysCommons.filterByChallenge(results, challenge);
    measured.push(
      ChallengeState.savePercentage(challenge, PlaysCommons.getPlayed(counted), counted),
    );
    await breathe();
  }
  return measured;
}

/** Reads the player's results since that day, a year at a time, as there may be thousands of plays. */
async function readResults(
  { statisticsService }: Services['repository'],
  playerId: number,
  start: string,
): Promise<readonly InfoPlaysPlayerRepository[]> {
  const thisYear = getYear(now());
  // Limits the number of reads, not the reach: the first part still begins at `start`, however
  // old. In 2024 a start in 1980 gives one part up to the end of 1994 and then 30 single years.
  const firstYear = Math.max(getYear(start), thisYear - 30);
  const firstDays = [start];
  for (let year = firstYear + 1; year <= thisYear; year++) firstDays.push(`${year}-01-01`);
  const results: InfoPlaysPlayerRepository[] = [];
  for (const [part, first] of firstDays.entries()) {
    const next = firstDays[part + 1];
    // A start of 2022-05-10 read in 2024 gives parts from that day, from 2023-01-01 and from
    // 2024-01-01. Each ends the day before the next begins, so no play is counted twice. The last
    // has no end and includes plays dated ahead of today.
    const end = next ? addDays(next, -1) : null;
    results.push(...(await statisticsService.getInfoPlaysPlayer(playerId, { start: first, end })));
  }
  return results;
}
