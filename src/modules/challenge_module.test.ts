/*
 * Checks that the filter of a local challenge is read as ids of stored games and that of any other
 * as BGG ids.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import { ChallengeModule } from '#/modules/challenge_module';
import { testBackup } from '#/services/backup/test_backup';

test.each([
  ['local', [1, 2]],
  ['friends', [2, 3]],
])('a %s challenge names games by its own kind of ids', async (region, expected) => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'Harbour', bggId: 0 },
        { name: 'Lighthouse', bggId: 12 },
        { name: 'Attic', bggId: 1 },
      ],
    }),
  );
  // The stored ids are 1, 2 and 3 in the order above. As own ids, "1,12" finds only Harbour (1);
  // as BGG ids, it finds Attic (3) and Lighthouse (2).
  const challenge = ChallengeState.fromRepository({
    ...ChallengeRepository.fromMap({
      name: '',
      challengeType: 'record_plays',
      createdBy: '',
      createdDate: '2024-01-01',
      periodStart: '2024-01-01',
      periodEnd: '2024-12-31',
      gamesFilter: '1,12',
      region,
    }),
    id: 1,
  });
  const played = InfoPlaysPlayerRepository.fromMap({
    id: 1,
    gameId: 2,
    playDate: '2024',
    playerId: 1,
  });
  // Lighthouse (2) was played twice and is also in the friends filter, yet may come only once.
  const games = await ChallengeModule.getGames(app, challenge, [played, played]);
  expect(games.map(({ id }) => id).sort()).toEqual(expected);
});
