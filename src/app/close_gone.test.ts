/*
 * Checks, for six kinds of page, that a page closes once its record is deleted, but only when it
 * is the page in question on top. Each case opens the page, deletes its record while another page
 * covers it, and runs the page's readings again. The length of the navigator's stack shows what
 * happened: 2, 3, then 1. `closeGone` is imported only for its type, so closing has to come from
 * the readings themselves.
 */
import { expect, test } from 'vitest';
import type { closeGone } from '#/app/close_gone';
import { openPage, readAll, testApp } from '#/app/test_app';
import type { ViewModel } from '#/app/view_model';
import { testPlayer } from '#/models/test_records';
import { mergePlayers } from '#/modules/merge_players';
import { PlaysModule } from '#/modules/plays_module';
import type { Services } from '#/modules/services';
import { testBackup } from '#/services/backup/test_backup';
import { CampaignShowContainerViewModel } from '#/ui/campaigns/viewmodels/campaign_show_container_view_model';
import { LeagueShowContainerViewModel } from '#/ui/leagues/viewmodels/league_show_container_view_model';
import { LocationShowContainerViewModel } from '#/ui/location_show/viewmodels/location_show_container_view_model';
import { MettingShowContainerViewModel } from '#/ui/mettings/viewmodels/metting_show_container_view_model';
import { PlayerShowContainerViewModel } from '#/ui/player_show/viewmodels/player_show_container_view_model';
import { readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

/**
 * Only `reads` is needed of a view model, which lets the play case pass a bare object with one
 * reading.
 */
type Case = readonly [
  route: Parameters<typeof closeGone>[1],
  page: Pick<ViewModel<object, object>, 'reads'>,
  remove: (services: Services) => Promise<unknown>,
];

// The removals aim at id 1, the id of `subject` below. Merging players has to make player 1
// disappear, so that one comes last.
test.each<Case>([
  ['/play', { reads: [readShownPlay] }, app => PlaysModule.delete(app, { id: 1 })],
  ['/player', PlayerShowContainerViewModel, app => mergePlayers(app, testPlayer(2), testPlayer(1))],
  [
    '/location',
    LocationShowContainerViewModel,
    ({ repository }) => repository.locationsService.deleteLocationById(1),
  ],
  [
    '/metting',
    MettingShowContainerViewModel,
    ({ repository }) => repository.mettingsService.deleteMettingById(1),
  ],
  [
    '/league',
    LeagueShowContainerViewModel,
    ({ repository }) => repository.leaguesService.deleteLeagueById(1),
  ],
  [
    '/campaign',
    CampaignShowContainerViewModel,
    ({ repository }) => repository.campaignsService.deleteCampaignById(1),
  ],
])('the page %s closes when what it is about was deleted above it', async (route, page, remove) => {
  const app = await testApp();
  const members = { name: 'Friday', players: '1', games: '1' };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }],
      players: [{ name: 'Ana' }, { name: 'Anna' }],
      locations: [{ name: 'Home' }],
      plays: [{ gameId: 1, playDate: '2024-03-01 20:00:00' }],
      mettings: [{ ...members, active: 0, finished: 0 }],
      leagues: [{ ...members, numberOfPlaysByGame: 1, completed: 0 }],
      campaigns: [{ name: 'Spring', gameId: 1, completed: 0 }],
    }),
  );
  const { navigator } = app;
  // Plays and campaigns have a game with an id of its own.
  const subject = { id: 1, game: { id: 2 } } as never;
  // Not awaited, because the promise settles only when the page is closed.
  void navigator.push(route, subject);
  const pageApp = openPage(app, route, subject);
  const look = () => readAll(pageApp, page);
  await look();
  // The start page and the subject's page: reading a record that still exists closes nothing.
  expect(navigator.stack).toHaveLength(2);

  // `closeGone` walks from the top and stops at the first page whose route is in `subjects`. This
  // one has to end the walk before it reaches the page below.
  void navigator.push('/new-play', { game: null, metting: null });
  await remove(app);
  await look();
  // A page that the user has opened since then stays.
  expect(navigator.stack).toHaveLength(3);
  // Back to two entries, with the page of the deleted record on top.
  navigator.pop();
  // A tool does not end the walk, so the page below it is found and closed together with the tool:
  // three entries become one.
  void navigator.push('/mini-apps-points');
  await look();
  expect(navigator.stack).toHaveLength(1);
});
