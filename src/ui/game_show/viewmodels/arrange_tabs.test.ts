/*
 * Checks how the sections of a game are split into tabs and the list under the last tab, for a
 * game of the collection, one that only BGG knows and one entered by hand. Each case gives its
 * tabs as one string, so the order is checked too.
 */
import { expect, test } from 'vitest';
import { GameTabs } from '#/models/enumerations';
import { PreferencesState } from '#/store/preferences';
import { arrangeTabs } from '#/ui/game_show/viewmodels/arrange_tabs';

/**
 * The order is stored as positions in GameTabs, so names are turned into indexes here.
 */
const indexes = (...tabs: GameTabs[]) => tabs.map(tab => GameTabs.indexOf(tab));

test.each([
  [
    'a game of the collection has the usual tabs, and the others under the last one',
    { local: true, hasBGGId: true, order: PreferencesState.getSectionGameTabOrdered() },
    'INFO DESCRIPTION IMAGES VIDEOS FILES FORUMS MORE_TABS',
    'CREDITS EXPANSIONS PUBLISHERS MECHANICS FANS_ALSO_LIKE STATS MY_IMAGES PLAYS FINAL_SCORING COPIES NOTES',
  ],
  [
    'one that only BGG knows has nothing that the user could have kept of it',
    { local: false, hasBGGId: true, order: indexes('NOTES', 'INFO', 'COPIES') },
    'INFO MORE_TABS',
    'DESCRIPTION IMAGES VIDEOS FILES FORUMS CREDITS EXPANSIONS PUBLISHERS MECHANICS FANS_ALSO_LIKE PLAYS',
  ],
  [
    'one that was entered by hand has nothing from BGG, whatever the user has chosen',
    { local: true, hasBGGId: false, order: indexes('VIDEOS', 'DESCRIPTION') },
    'INFO STATS MY_IMAGES PLAYS FINAL_SCORING NOTES',
    '',
  ],
])('%s', (_, { order, ...game }, tabs, more) => {
  // No publisher is given, as one would put INFO_PUBLISHER in second place.
  const arranged = arrangeTabs(order, { ...game, publisher: null });
  expect([arranged.tabs.join(' '), arranged.more.join(' ')]).toEqual([tabs, more]);
});
