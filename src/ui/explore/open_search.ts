import type { App } from '#/app/app';
import { sendBoardgameTab } from '#/extensions/analytics';
import { TabAction } from '#/store/tab';

/** Leads to where games are found on BGG, to look at them or to add them. */
export function openSearch({ platform, store }: App): void {
  sendBoardgameTab(platform.analytics, 'SEARCH');
  store.dispatch(TabAction('SEARCH'));
}
