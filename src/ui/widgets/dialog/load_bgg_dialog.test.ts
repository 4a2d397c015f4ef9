/*
 * Checks that an answer from BGG which arrives after the dialog has closed leaves the account
 * unconnected.
 */
import { expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { EitherRef } from '#/models/responses/either_ref';
import { loadBGGCollection } from '#/modules/bgg_account';
import { BGGConsentPreferencesAction } from '#/store/preferences';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/load_bgg_dialog';

test('whoever closes the dialog before BGG answers is not signed in', async () => {
  const app = await testApp();
  // With consent stored, opening reaches the push of its own dialog without waiting, so the pop
  // below closes that one and not the question about cookies.
  app.store.dispatch(BGGConsentPreferencesAction(true));
  let answer = () => {};
  vi.spyOn(app.bgg, 'login').mockReturnValue(
    new Promise(resolve => {
      answer = () => resolve(EitherRef.item(null));
    }),
  );
  const closed = openLoadBGGDialog(app);
  const signIn = loadBGGCollection(app, { username: 'demo', password: 'meeple' });
  // The order matters: the dialog is gone before the login is answered.
  app.navigator.pop();
  await closed;
  answer();
  await signIn;
  expect(app.store.getState().collectionBGG.logged).toBe(false);
});
