/*
 * Checks the names and parameters of usage events by sending them to an analytics object that
 * keeps them in memory.
 */
import { expect, test } from 'vitest';
import { sendAdClicked, sendBoardgameTab, sendMainAdClosed } from '#/modules/analytics';
import { MemoryAnalytics } from '#/platform/analytics';

test('offers are counted under a short key of their shop', () => {
  const analytics = new MemoryAnalytics();
  sendAdClicked(analytics, 'Mañana-Juegos Store', 'Azul');
  sendAdClicked(analytics, '4 & More', 'Azul');
  sendMainAdClosed(analytics, 'AB-12');
  // The key is cut after spaces are gone: "Mañana-Juegos Store" becomes "manana_juegosstore", of
  // which ten characters stay. Shorter ones such as "4&more" stay whole.
  expect(analytics.events).toEqual([
    { name: 'ad_clicked_manana_jue', parameters: { name: 'Azul' } },
    { name: 'ad_clicked_4&more', parameters: { name: 'Azul' } },
    { name: 'mad_closed_ab_12', parameters: {} },
  ]);
});

test('some sections of the main menu are not counted', () => {
  const analytics = new MemoryAnalytics();
  sendBoardgameTab(analytics, 'LEAGUES');
  sendBoardgameTab(analytics, 'COMPARE_PLAYERS');
  // The list is compared as a whole, so an event for LEAGUES would fail the test.
  expect(analytics.events).toEqual([
    { name: 'screen', parameters: { screen: '/Compare Players' } },
  ]);
});
