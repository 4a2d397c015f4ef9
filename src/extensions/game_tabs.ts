/*
 * Gives each tab of a game its title and icon from one table. The `Record` type makes the compiler
 * ask for an entry when `GameTabs` grows. Titles are stored as text keys and become words only in
 * `getTitle`, so the table serves every language.
 */
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { GameTabs } from '#/models/enumerations';
import { type IconName, ResIcons } from '#/res/res_icons';

/** The publisher's section is called after the publisher. */
const descriptors: Readonly<Record<GameTabs, readonly [title: TextKey | null, icon: IconName]>> = {
  INFO: ['info', 'info'],
  CREDITS: ['credits', 'card_membership_outlined'],
  EXPANSIONS: ['expansions', 'add'],
  PUBLISHERS: ['publishers', 'manage_accounts'],
  MECHANICS: ['mechanics', 'gamepad_outlined'],
  DESCRIPTION: ['description', 'description'],
  IMAGES: ['images', 'image'],
  STATS: ['stats', 'query_stats'],
  MY_IMAGES: ['my_images', 'image'],
  PLAYS: ['plays', ResIcons.plays],
  FINAL_SCORING: ['final_scoring', 'score'],
  NOTES: ['notes', 'notes'],
  INFO_PUBLISHER: [null, 'manage_accounts'],
  COPIES: ['copies', 'copyright'],
  FANS_ALSO_LIKE: ['fans_also_like', 'add_link_rounded'],
  FORUMS: ['forum', 'forum'],
  FILES: ['files', 'file_present'],
  MORE_TABS: ['more', 'add'],
  VIDEOS: ['videos', 'video_collection'],
};

export function getTitle(
  texts: BoardGamesLocalizations,
  tab: GameTabs,
  infoPublisherName: string | null = null,
): string {
  // Only a tab with a null title uses the publisher's name; for the others it is ignored. Without
  // a name the title is "-", but an empty name stays empty.
  const [title] = descriptors[tab];
  return title ? texts.text(title) : (infoPublisherName ?? '-');
}

export const getIcon = (tab: GameTabs): IconName => descriptors[tab][1];
