import { beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { updateCampaigns } from '#/lists/campaigns';
import { updatePlayers } from '#/lists/players';
import type { CampaignState } from '#/models/campaign_state';
import { testBackup } from '#/services/backup/test_backup';
import { CampaignShowContainerViewModel } from './campaign_show_container_view_model';
import { CampaignsNewContainerViewModel } from './campaigns_new_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let pageApp: App;
let page: ReturnType<typeof CampaignShowContainerViewModel.operations>;

const shown = () => CampaignShowContainerViewModel.select(pageApp.store.getState());
const campaign = () => shown().campaign as CampaignState;
const look = () => readAll(pageApp, CampaignShowContainerViewModel);
const results = () =>
  campaign().players.map(({ player, score, winner }) => [player.name, score, winner]);

beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Attic' }],
      players: [{ name: 'Ana' }, { name: 'Bo' }, { name: 'Cy' }],
      plays: [
        { gameId: 1, playDate: '2024-03-01 20:00:00' },
        { gameId: 1, playDate: '2024-03-02 20:00:00', campaignId: 2 },
        { gameId: 2, playDate: '2024-03-03 20:00:00' },
      ],
      campaigns: [
        { name: 'Spring', gameId: 1, completed: 0 },
        { name: 'Winter', gameId: 1, completed: 0 },
      ],
      playerCampaigns: [
        { campaignId: 1, playerId: 1, score: 7, winner: 0 },
        { campaignId: 1, playerId: 2, winner: 1 },
      ],
    }),
  );
  await updatePlayers(app);
  const [spring] = await updateCampaigns(app);
  if (!spring) throw new Error('The campaign is missing');
  pageApp = openPage(app, '/campaign', spring);
  page = CampaignShowContainerViewModel.operations(pageApp);
  await look();
});

test('a late player changes no score; a score can be taken back', async () => {
  await page.setPlayers(campaign(), app.store.getState().players.players ?? []);
  await look();
  expect(results()).toEqual([
    ['Ana', 7, false],
    ['Bo', null, true],
    ['Cy', null, false],
  ]);
  const [ana] = campaign().players;
  if (ana) await page.saveResult(ana, { score: null, winner: false });
  await look();
  expect(results()[0]).toEqual(['Ana', null, false]);
});

test('takes in plays of its game that belong to no campaign, and a double tap logs one', async () => {
  const others = await page.getOtherPlays(campaign());
  expect(others.map(({ id }) => id)).toEqual([1]);
  await page.addPlays(campaign(), others);
  const [play, nothing] = await Promise.all([
    page.createPlay(campaign()),
    page.createPlay(campaign()),
  ]);
  expect(play?.players.map(({ player }) => player.name)).toEqual(['Ana', 'Bo']);
  expect(nothing).toBeUndefined();
  await look();
  expect(shown().plays).toHaveLength(2);
});

test('the plays of a deleted campaign stay', async () => {
  await page.addPlays(campaign(), await page.getOtherPlays(campaign()));
  await page.deleteCampaign(campaign());
  const plays = await app.repository.playsService.getAllPlays();
  expect(plays.map(({ id, campaignId }) => [id, campaignId])).toEqual([
    [3, null],
    [2, 2],
    [1, null],
  ]);
});

test('a new campaign is called like its game, unless it has a name of its own', () => {
  const form = openPage(app, '/new-campaign');
  const { onGame, onName } = CampaignsNewContainerViewModel.operations(form);
  const { game } = campaign();
  const nameWith = (name: string) => {
    onGame({ ...game, name });
    return form.store.getState().newCampaign.name;
  };
  expect([nameWith('Harbour'), nameWith('Attic')]).toEqual(['Harbour', 'Attic']);
  onName('Sundays');
  expect(nameWith('Harbour')).toBe('Sundays');
});

test('a campaign whose players cannot be stored is not there by half', async () => {
  const form = openPage(app, '/new-campaign');
  const { onGame, onPlayers, save } = CampaignsNewContainerViewModel.operations(form);
  expect(await save()).toBeNull();
  onGame(campaign().game);
  onPlayers(app.store.getState().players.players ?? []);
  expect(CampaignsNewContainerViewModel.select(form.store.getState())).toMatchObject({
    name: 'Harbour',
    missing: { name_challenge: false, game: false, players: false },
  });
  const database = app.repository.campaignsService.constructor.prototype;
  vi.spyOn(database, 'replacePlayersOfCampaign').mockRejectedValueOnce(new Error('No room'));
  await expect(save()).rejects.toThrow('No room');
  expect(await updateCampaigns(app)).toHaveLength(2);
  await Promise.all([save(), save()]);
  const stored = await updateCampaigns(app);
  expect(stored.map(({ name, players }) => [name, players.length])).toEqual([
    ['Harbour', 3],
    ['Spring', 2],
    ['Winter', 0],
  ]);
});
