/*
 * Uses two test apps on one platform to imitate a restart after a language is chosen.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { LanguageDialogViewModel } from './language_dialog_view_model';

test('the chosen language is marked at once and spoken from the next start on', async () => {
  const app = await testApp();
  const { selectLang } = LanguageDialogViewModel.operations(app);
  selectLang('pl');
  expect(LanguageDialogViewModel.select(app.store.getState())).toEqual({ locale: 'pl' });
  expect(app.texts.lang).toBe('en');

  // Writes the state out now, so that the second app finds the new language on the shared
  // platform.
  app.persistor.flush();
  const restarted = await testApp(app.platform);
  expect(restarted.texts.lang).toBe('pl');
});
