/*
 * Checks where a tap on an offer leads and who gets to see the offer. The cast in the helper lets
 * each case name just the fields that the called method reads.
 */
import { expect, test } from 'vitest';
import { MainAdState } from '#/models/main_ad_state';

const ad = (values: Partial<MainAdState>) => ({ uuid: 'a', ...values }) as MainAdState;

// The preferred link is not replaced by the other one: with BGG preferred and no id, a present url
// still gives ERROR. An empty url counts as none.
test.each([
  { linkPreference: 'BGG', bgggId: 13, url: null, link: 'BGG' },
  { linkPreference: 'BGG', bgggId: null, url: 'https://example.org', link: 'ERROR' },
  { linkPreference: 'URL', bgggId: 13, url: 'https://example.org', link: 'URL' },
  { linkPreference: 'URL', bgggId: 13, url: '', link: 'ERROR' },
] as const)('an offer with %o', ({ link, ...values }) => {
  expect(MainAdState.getMainAdLink(ad(values))).toBe(link);
});

test('testers see more offers, but none that they dismissed', () => {
  expect(MainAdState.canShow(ad({ onlyForTesting: true }), true, [])).toBe(true);
  expect(MainAdState.canShow(ad({ onlyForTesting: true }), false, [])).toBe(false);
  // Dismissal outranks test mode.
  expect(MainAdState.canShow(ad({ onlyForTesting: false }), true, ['a'])).toBe(false);
});
