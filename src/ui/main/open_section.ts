import { type App, STEP_BACK } from '#/app/app';
import type { BoardgameTab } from '#/models/enumerations';
import { sendBoardgameTab } from '#/modules/analytics';
import { TabAction } from '#/store/tab';

/** Through so many sections the back gesture leads before it leaves the application. */
const longestWay = 4;

/** The sections that were open before the current one, the latest last. */
const ways = new WeakMap<App['navigator'], readonly BoardgameTab[]>();

/** Shows another section of the main screen. The back gesture leads to the one before. */
export function openSection(app: App, tab: BoardgameTab): void {
  const { store, navigator } = app;
  const { tab: left } = store.getState();
  if (tab === left) return;
  const way = ways.get(navigator) ?? [];
  ways.set(navigator, [...way, left].slice(-longestWay));
  if (way.length < longestWay) void navigator.push(STEP_BACK).then(() => goBack(app));
  show(app, tab);
}

/** Closes a section with the arrow at its top. If there is no way back, it opens the list of sections. */
export function closeSection(app: App): void {
  if (ways.get(app.navigator)?.length) app.navigator.pop();
  else show(app, 'MORE');
}

function goBack(app: App): void {
  const way = ways.get(app.navigator) ?? [];
  ways.set(app.navigator, way.slice(0, -1));
  show(app, way.at(-1) ?? 'DASHBOARD');
}

function show({ platform, store }: App, tab: BoardgameTab): void {
  sendBoardgameTab(platform.analytics, tab);
  store.dispatch(TabAction(tab));
}
