// How soon a tap is answered, and how soon everything that it opens stands, on a slow phone.
import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { chromium, type Locator, type Page } from '@playwright/test';
import { getTitle } from '#/extensions/boardgame_tab';
import { addMonths, lastly, now, time000 } from '#/extensions/date_time';
import { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { BoardgameTab } from '#/models/enumerations';
import { Backup } from '#/services/backup/backup';
import { createDemoLog } from '#/services/demo/demo_log';
import { PreferencesState } from '#/store/preferences';
import { restore } from '../e2e/user';

/** Only the places whose names match it: `ONLY=league npm run bench taps`. */
const { ONLY = '' } = process.env;
/** In milliseconds. Changes that come after such a pause are not measured. */
const QUIET = 1000;
const RUNS = 3;
const SLOWDOWN = 4;
const GAMES = 2000;
const PLAYS = 20_000;
const CHALLENGES = 50;

/**
 * Beside its plays it has challenges and one of everything else, with the latest hundred of them. So
 * many do not fit into a game night.
 */
function createLog(): Backup {
  const log = createDemoLog({ games: GAMES, plays: PLAYS, pause: 1 });
  const latest = log.plays.slice(-100);
  const idsOf = (ids: readonly number[]) => [...new Set(ids)].join();
  const competition = {
    id: 1,
    players: idsOf(log.players.slice(0, 12).map(({ id }) => id)),
    games: idsOf(latest.map(({ gameId }) => gameId)),
    numberOfPlaysByGame: 3,
    completed: 0,
    active: 1,
    finished: 0,
  };
  const types = ['record_plays', 'games_x_times', 'reach_score', 'next_h_index'];
  const lists = {
    plays: [
      ...log.plays.slice(0, -100),
      ...latest.map((play, i) => ({
        ...play,
        leagueId: 1,
        campaignId: 1,
        ...(i >= 90 && { mettingId: 1 }),
      })),
    ],
    leagues: [{ ...competition, name: 'Winter league' }],
    mettings: [{ ...competition, name: 'Long night' }],
    campaigns: [{ ...competition, name: 'The crypt', gameId: latest[0]?.gameId }],
    playerCampaigns: [1, 2, 3, 4].map(id => ({ id, campaignId: 1, playerId: id })),
    challenges: Array.from({ length: CHALLENGES }, (_, i) => ({
      id: i + 1,
      name: `Challenge ${i + 1}`,
      region: 'local',
      createdBy: '',
      createdDate: '2000-01-01',
      challengeType: types[i % types.length],
      periodStart: time000(addMonths(now(), -12)),
      periodEnd: lastly(now()),
      playsChallengeCount: 2 * PLAYS,
      gamesChallengeCount: GAMES,
      reachScore: 1000,
      reachHIndex: 500,
    })),
  };
  return Backup.fromJson(JSON.stringify({ ...log, ...lists }));
}

const texts = new BoardGamesLocalizations(
  JSON.parse(readFileSync('public/assets/locale/i18n_en.json', 'utf8')),
  'en',
);
const log = createLog();
/** The picker of games begins with what was played last. */
const lastPlayed = RegExp(`^${log.games.find(({ id }) => id === log.plays.at(-1)?.gameId)?.name}`);
const inBar = PreferencesState.getBoardGameTabOrdered().slice(0, 3);
const isInBar = (tab: BoardgameTab) => inBar.includes(BoardgameTab.indexOf(tab));

/** The taps that lead to each place from the home section; the last one is measured. */
const ways: Record<string, readonly RegExp[]> = {
  'home section': [/^More$/, /^Home$/],
  'more section': [/^More$/],
  // There are no offers, and so there is no shop.
  ...Object.fromEntries(
    BoardgameTab.filter(tab => !['DASHBOARD', 'MORE', 'SHOP'].includes(tab)).map(tab => {
      const title = getTitle(texts, tab);
      const way = isInBar(tab) ? [RegExp(`^${title}$`)] : [/^More$/, RegExp(`^${title}`)];
      return [`${title.toLowerCase()} section`, way];
    }),
  ),
  play: [/Yesterday/],
  "a play's scores": [/Yesterday/, /^Points/],
  game: [/^Games$/, /\d\d plays/],
  player: [/^More$/, /^Players/, /^Robin/],
  'all plays': [/^More$/, /^Stats for all plays/],
  location: [/^More$/, /^Locations/, /^Home \d/],
  league: [/^More$/, /^Leagues/, /^Winter/],
  campaign: [/^More$/, /^Campaigns/, /^The crypt/],
  'game night': [/^More$/, /^Game nights/, /Long night/],
  challenge: [/^More$/, /^Challenges/, /Challenge 3 /],
  'game picker': [/^Plays$/, /^New play/],
  'new play': [/^Plays$/, /^New play/, lastPlayed],
  'player picker': [/^Plays$/, /^New play/, lastPlayed, /^4/, /^Choose players/],
  'new game night': [/^More$/, /^Game nights/, /^New game night/],
  'new league': [/^More$/, /^Leagues/, /^New league/],
  'new campaign': [/^More$/, /^Campaigns/, /^New campaign/],
  settings: [/^Settings/],
  'BGG settings': [/^Settings/, /^BoardGameGeek/],
  customization: [/^Settings/, /^Customisation/],
  backup: [/^Settings/, /^Backup/],
  'your log': [/^Settings/, /^Your log/],
  about: [/^Settings/, /^About/],
  'order of the sections': [/^More$/, /^Reorder sections/],
  'your own fields': [/^More$/, /^Custom fields/],
  'ranking picture': [/^More$/, /^Ranking image/],
  tools: [/^More$/, /^Tools/],
  'new challenge': [/^More$/, /^Challenges/, /^New challenge/],
};

declare const taps: { at: number; answered: number; stands: number };

/**
 * Runs in the page: notes when the last tap was, how long it took until the next picture, and when the
 * last change that followed from it was painted.
 */
function watch() {
  const taps = { at: 0, answered: 0, stands: 0 };
  Object.assign(globalThis, { taps });
  /** Not the circle that shows the tap, nor what only leaves, like a picture that has flown in. */
  const isContent = ({ type, target, addedNodes }: MutationRecord) =>
    (type !== 'childList' || addedNodes.length > 0) &&
    !(target as Element).closest?.('[data-ripple]') &&
    !(addedNodes[0] as Element | undefined)?.matches?.('[data-ripple]');
  /** Not what lies below the edge of the screen or on a covered page. */
  const isSeen = ({ target, addedNodes }: MutationRecord) => {
    const [changed = target] = addedNodes;
    const element = changed instanceof Element ? changed : changed.parentElement;
    if (!element?.checkVisibility({ visibilityProperty: true })) return false;
    const { top, bottom } = element.getBoundingClientRect();
    return top < innerHeight && bottom > 0;
  };
  const changed = (changes: readonly MutationRecord[]) => {
    const content = changes.filter(isContent);
    if (content.length === 0) return;
    const painted = () => {
      const stands = performance.now();
      if (content.some(isSeen)) Object.assign(taps, { stands });
    };
    // It comes right after the picture, while any other task would wait for what the page does next.
    requestAnimationFrame(() => scheduler.postTask(painted, { priority: 'user-blocking' }));
  };
  addEventListener('DOMContentLoaded', () =>
    new MutationObserver(changed).observe(document.body, {
      childList: true,
      characterData: true,
      attributeFilter: ['class'],
      subtree: true,
    }),
  );
  addEventListener('click', event => Object.assign(taps, { at: event.timeStamp }), true);
  new PerformanceObserver(list => {
    for (const { startTime, duration } of list.getEntries()) {
      if (startTime >= taps.at) taps.answered = Math.max(taps.answered, duration);
    }
  }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
}

async function settle(page: Page): Promise<void> {
  let quiet = 0;
  // Some places never stand still.
  for (let looks = 0; quiet < QUIET && looks < 20; looks++) {
    await page.waitForTimeout(QUIET - quiet + 50);
    quiet = await page.evaluate(() => performance.now() - Math.max(taps.stands, taps.at));
  }
}

type Times = Readonly<{ answered: number; stands: number }>;

async function measure(page: Page, place: Locator): Promise<Times> {
  // The browser may still be about to tell of the tap before, which does not count.
  await page.evaluate(() => Object.assign(taps, { at: Infinity, answered: 0, stands: 0 }));
  // Waits until the place stands still.
  await place.tap({ trial: true });
  const box = await place.boundingBox();
  if (!box) throw new Error('There is nothing to tap');
  // The test runner's own `tap` does more than tap, and would be measured as well.
  await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  // To ask the page meanwhile would take of its time.
  await page.waitForTimeout(QUIET);
  await page.waitForFunction(() => taps.stands > taps.at, null, { polling: 500 });
  await settle(page);
  const { at, answered, stands } = await page.evaluate(() => taps);
  return { answered, stands: stands - at };
}

/** Of several runs the fastest counts: whatever else the computer does can only slow one down. */
const best = new Map<string, Map<string, Times>>();

function note(name: string, opening: 'first' | 'again', times: Times): void {
  const openings = best.get(name) ?? new Map<string, Times>();
  const { answered, stands } = openings.get(opening) ?? times;
  best.set(
    name,
    openings.set(opening, {
      answered: Math.min(answered, times.answered),
      stands: Math.min(stands, times.stands),
    }),
  );
}

/** Taps its way from the home section up to the last place, which is the one to be measured. */
async function approach(page: Page, way: readonly RegExp[]): Promise<Locator> {
  const home = page.getByRole('navigation').getByRole('button', { name: /^Home$/ });
  const isHome = async () =>
    (await home.isVisible()) && (await page.getByRole('dialog').count()) === 0;
  for (let steps = 0; steps < 6 && !(await isHome()); steps++) {
    await page.goBack();
    await settle(page);
    // A begun form asks first.
    const leave = page.getByRole('button', { name: texts.text('leave'), exact: true });
    if (await leave.isVisible()) await leave.tap();
  }
  const places = [/^Home$/, ...way].map(text =>
    page
      .getByRole('button', { name: text })
      .or(page.getByRole('tab', { name: text }))
      .filter({ visible: true })
      .first(),
  );
  const last = places.pop() as Locator;
  for (const place of places) {
    await place.tap();
    await settle(page);
  }
  return last;
}

async function visit(page: Page, name: string, way: readonly RegExp[]): Promise<void> {
  note(name, 'first', await measure(page, await approach(page, way)));
  // Below a dialog there may be some of another page.
  const isDialog = (await page.getByRole('dialog').count()) > 0;
  const [chosen, ...tabs] = isDialog
    ? []
    : await page.getByRole('tab').filter({ visible: true }).all();
  for (const opening of ['first', 'again'] as const) {
    // Otherwise the only other one would still be open.
    if (opening === 'again' && tabs.length === 1) {
      await chosen?.tap();
      await settle(page);
    }
    for (const tab of tabs) {
      const label = (await tab.innerText()).replace(/:.*/, '');
      note(`${name}: ${label}`, opening, await measure(page, tab));
    }
  }
  note(name, 'again', await measure(page, await approach(page, way)));
}

/** With the stand-in for BGG, which some sections ask. */
const server = spawn(process.execPath, ['dist/app/server/demo.js'], {
  env: { ...process.env, HOST: '127.0.0.1', PORT: '0', FAKE_BGG_PORT: '0' },
  stdio: ['ignore', 'pipe', 'inherit'],
});
const profile = mkdtempSync(join(tmpdir(), 'taps-'));
try {
  let address = '';
  for await (const line of createInterface(server.stdout)) {
    address = /ready: (.*)/.exec(line)?.[1] ?? '';
    if (address) break;
  }
  const browser = await chromium.launchPersistentContext(profile, {
    executablePath: process.env.CHROMIUM,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    baseURL: address,
  });
  const restored = await browser.newPage();
  await restore(restored, log);
  await restored.close();
  for (const [name, way] of Object.entries(ways)) {
    if (!RegExp(ONLY).test(name)) continue;
    for (let run = 0; run < RUNS; run++) {
      const page = await browser.newPage();
      page.setDefaultTimeout(10_000);
      await page.addInitScript(watch);
      const devtools = await browser.newCDPSession(page);
      await page.goto(address);
      // Work that is done ahead after the first screen belongs to the start.
      await page.waitForTimeout(6000);
      await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
      await visit(page, name, way).catch(error => console.error(name, error));
      // A form that is left open would come back with the next page.
      await approach(page, []);
      await page.close();
    }
  }
  await browser.close();
} finally {
  server.kill();
  rmSync(profile, { recursive: true, force: true });
}

const seconds = (time = Number.NaN) => Math.round(time / 10) / 100;
console.log(`Seconds, on a processor slowed down ${SLOWDOWN} times`);
console.table(
  Object.fromEntries(
    [...best].map(([name, openings]) => [
      name,
      Object.fromEntries(
        [...openings].flatMap(([opening, { answered, stands }]) => [
          [`${opening}: answered`, seconds(answered)],
          [`${opening}: stands`, seconds(stands)],
        ]),
      ),
    ]),
  ),
);
