/*
 * Checks players and places together, since merging them and finding unused ones reach into plays,
 * leagues, game nights, challenges and campaigns. The larger tests restore a small backup, whose
 * rows without an id are numbered from 1 in the order given, then call the service and compare
 * what the log holds afterwards.
 */
import { beforeEach, expect, test } from 'vitest';
import { PlayerRepository } from '#/models/repository/player_repository';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryService } from '#/services/repositories/repository_service';

/**
 * Built once, while each test gets a new database, so the services must not hold on to the one
 * they started with.
 */
const repository = new RepositoryService();
const { playersService: players, locationsService: locations, backupService } = repository;

const newPlayer = (name: string, values: Partial<PlayerRepository> = {}) =>
  PlayerRepository.fromMap({ name, ...values });

beforeEach(() => useMemoryDatabase());

test('two first requests for the automa make one, which is on no list of people', async () => {
  // Started at once, both automa calls could find no row if lookup and insert did not share a
  // transaction. The anonymous player must become a row of its own, although its name is empty as
  // well.
  const [automa, again] = await Promise.all([
    players.getAutomaPlayer(),
    players.getAutomaPlayer(),
    players.getAnonymousPlayer(),
  ]);
  expect(again).toEqual(automa);
  await players.addPlayer(newPlayer('Nora'));
  expect((await players.getPlayers()).map(({ name }) => name)).toEqual(['Nora']);
  expect((await players.getAllPlayers()).map(({ name }) => name)).toEqual(['', '', 'Nora']);
});

test('the device has one owner, whom an unsaved player cannot replace', async () => {
  const nora = await players.addPlayer(newPlayer('Nora', { me: 1 }));
  const alex = await players.addPlayer(newPlayer('Alex'));
  // This player has no id, so the update must stop before it takes the mark from Nora.
  expect(await players.updatePlayer(newPlayer('Nobody', { me: 1 }))).toBe(0);
  expect((await players.getPlayerMe())?.id).toBe(nora);
  expect(await players.updatePlayer(newPlayer('Alex', { id: alex, me: 1 }))).toBe(1);
  expect((await players.getAllPlayers()).map(({ id, me }) => [id, me])).toEqual([
    [alex, 1],
    [nora, 0],
  ]);
});

test('a merged player lives on as the other one everywhere', async () => {
  const period = { createdBy: '', createdDate: '', periodStart: '', periodEnd: '' };
  await backupService.restoreBackup(
    testBackup({
      players: [
        { name: 'Alex' },
        { name: 'Alexandra', me: 1, bggUsername: 'alexa', image: 'alexa.jpg' },
        { name: 'Nora', bggUsername: 'nora' },
      ],
      playersPlays: [
        { playId: 1, playerId: 2, score: 40, winner: 1 },
        { playId: 2, playerId: 1 },
      ],
      leagues: [
        { name: 'both', players: '2,3,1', games: '', numberOfPlaysByGame: 1, completed: 0 },
        { name: 'old', players: '12,2', games: '2', numberOfPlaysByGame: 1, completed: 0 },
      ],
      mettings: [{ name: 'night', players: '3,2', games: '2', active: 0, finished: 1 }],
      challenges: [
        { name: 'all', region: 'local', challengeType: 'x', ...period },
        { name: 'us', region: 'local', challengeType: 'x', playersLocalIds: '2', ...period },
      ],
      playerCampaigns: [
        { campaignId: 1, playerId: 2, score: 5 },
        { campaignId: 1, playerId: 1, score: 8 },
        { campaignId: 2, playerId: 2, score: 3 },
      ],
    }),
  );

  // Merging a player with itself has to do nothing, because a merge ends by deleting the first
  // player.
  await players.mergePlayers(1, 1);
  await players.mergePlayers(2, 1);

  const log = await backupService.getBackup();
  // Alexandra, id 2, went into Alex, id 1, who had no owner mark, user name or picture and so
  // takes over all three.
  expect(log.players).toMatchObject([
    { name: 'Alex', me: 1, bggUsername: 'alexa', image: 'alexa.jpg' },
    { name: 'Nora', me: 0, bggUsername: 'nora', image: null },
  ]);
  expect(log.playersPlays).toMatchObject([{ playerId: 1, score: 40, winner: 1 }, { playerId: 1 }]);
  // Ids are replaced as whole numbers: "2,3,1" becomes "1,3", as the second 1 is dropped, and in
  // "12,2" the 12 stays. The 2 among the games is the id of a game and must not change.
  expect(log.leagues.map(league => [league.players, league.games])).toEqual([
    ['1,3', ''],
    ['12,1', '2'],
  ]);
  expect(log.mettings).toMatchObject([{ players: '3,1', games: '2' }]);
  expect(log.challenges.map(challenge => challenge.playersLocalIds)).toEqual([null, '1']);
  // Both had a row in campaign 1, so the 5 goes and the 8 stays. In campaign 2 just the merged
  // player had one, and its 3 passes to the survivor.
  expect(
    log.playerCampaigns.map(({ campaignId, playerId, score }) => [campaignId, playerId, score]),
  )
    // The one who stays keeps the own standing.
    .toEqual([
      [1, 1, 8],
      [2, 1, 3],
    ]);
});

test('only players and places that nothing names are unused', async () => {
  const group = { games: '', initialDate: '2024-01-01', createdDate: '2024-01-01' };
  await backupService.restoreBackup(
    testBackup({
      players: [
        { name: 'owner', me: 1 },
        { name: 'in a play' },
        { name: 'in a campaign' },
        { name: 'in a league' },
        { name: 'in a game night' },
        { name: 'in a challenge' },
        { name: 'nowhere' },
        { name: '', isAutoma: 1 },
      ],
      locations: [{ name: 'played at' }, { name: 'of a league' }, { name: 'nowhere' }],
      plays: [{ playDate: '2024-03-07', gameId: 1, locationId: 1, quantity: 0 }],
      playersPlays: [{ playId: 1, playerId: 2 }],
      playerCampaigns: [{ campaignId: 1, playerId: 3 }],
      leagues: [
        {
          name: 'A',
          players: '14,4',
          locationId: 2,
          numberOfPlaysByGame: 1,
          completed: 0,
          ...group,
        },
      ],
      mettings: [{ name: 'B', players: '5', active: 0, finished: 0, ...group }],
      challenges: [
        {
          name: 'C',
          region: 'local',
          challengeType: 'x',
          createdBy: '',
          periodStart: '',
          periodEnd: '',
          playersLocalIds: '6',
          ...group,
        },
      ],
    }),
  );
  // The owner and the automa are left out although nothing names them. A play with quantity 0
  // still counts as a use of its place, and "14,4" as a mention of player 4.
  expect(await players.getUnusedPlayers()).toMatchObject([{ name: 'nowhere' }]);
  expect(await locations.getUnusedLocations()).toMatchObject([{ name: 'nowhere' }]);
  // The chosen players may have played since.
  await players.deleteUnusedPlayers([2, 7]);
  await locations.deleteUnusedLocations([1, 3]);
  // Player 2 and place 1 are still named by the play, so just player 7 and place 3 go: 8 players
  // become 7, and 3 places become 2.
  expect(await players.getAllPlayers()).toHaveLength(7);
  expect(await locations.getLocations()).toHaveLength(2);
});

test('a place that is deleted leaves its plays without a place', async () => {
  const home = await locations.addLocation({ id: null, name: 'Home', color: null });
  const cafe = await locations.addLocation({ id: null, name: 'Café', color: null });
  const play = { playDate: '2024-03-07', gameId: 1 };
  // The backup brings the places along with the ids they already have, so that `home` and `cafe`
  // still fit after the restore.
  await backupService.restoreBackup(
    testBackup({
      locations: await locations.getLocations(),
      plays: [
        { ...play, locationId: home },
        { ...play, locationId: cafe },
      ],
    }),
  );
  await locations.deleteLocationById(home);
  expect((await locations.getLocationsByIds([home, cafe])).map(({ name }) => name)).toEqual([
    'Café',
  ]);
  const plays = await repository.playsService.getAllPlays();
  // The play at Home keeps its row and loses just the link; the one at Café is untouched.
  expect(plays.map(({ locationId }) => locationId)).toEqual([cafe, null]);
});
