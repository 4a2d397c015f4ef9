import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { logoutBGG } from '#/modules/bgg_account';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { AnalyticConsentPreferencesAction, BGGConsentPreferencesAction } from '#/store/preferences';

test('whoever signs out is forgotten, and nothing more is reported', async () => {
  const app = await testApp();
  const sent: string[] = [];
  const report = (name: string) => app.platform.consentGate.pass(() => sent.push(name));
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  app.store.dispatch(AnalyticConsentPreferencesAction(true));
  app.store.dispatch(BGGConsentPreferencesAction(true));
  report('signed in');

  logoutBGG(app);
  report('signed out');
  expect(sent).toEqual(['signed in']);
  const { collectionBGG, preferences } = app.store.getState();
  expect(collectionBGG).toMatchObject({ username: null, password: null, logged: false });
  // The next sign-in asks again.
  expect(preferences.bggConsent).toBe(false);
});
