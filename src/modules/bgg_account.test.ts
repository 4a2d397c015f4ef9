/*
 * Runs the account operations on a test application and looks at the store afterwards: what
 * signing out clears, and that a cancelled sign-in leaves no trace.
 */
import { expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { EitherRef } from '#/models/responses/either_ref';
import { cancelSignIn, loadBGGCollection, logoutBGG } from '#/modules/bgg_account';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { AnalyticConsentPreferencesAction, BGGConsentPreferencesAction } from '#/store/preferences';

// Both consents are given first, so that the test can tell the one that is withdrawn from the one
// that stays.
test('signing out forgets the account, but not the consent to reports', async () => {
  const app = await testApp();
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  app.store.dispatch(AnalyticConsentPreferencesAction(true));
  app.store.dispatch(BGGConsentPreferencesAction(true));

  logoutBGG(app);
  const { collectionBGG, preferences } = app.store.getState();
  expect(collectionBGG).toMatchObject({ username: null, password: null, logged: false });
  expect(preferences).toMatchObject({ bggConsent: false, analyticConsent: true });
});

test('a sign-in that was cancelled stores nothing, though BGG answers later', async () => {
  const app = await testApp();
  let answer = () => {};
  vi.spyOn(app.bgg, 'login').mockReturnValue(
    new Promise(resolve => {
      // The promise runs this function at once, so the real resolver is in place before the
      // sign-in starts. The answer is a success, which would store the account if nothing had been
      // cancelled.
      answer = () => resolve(EitherRef.item(null));
    }),
  );
  const before = app.store.getState();
  const signIn = loadBGGCollection(app, { username: 'demo', password: 'meeple' });
  // Has to come after the call above, which takes its attempt number before it first waits.
  // Cancelling raises the number, so the answer finds itself outdated.
  cancelSignIn();
  answer();
  await signIn;
  // Compares identity, not content: the store must still hold the very same state object.
  expect(app.store.getState()).toBe(before);
});
