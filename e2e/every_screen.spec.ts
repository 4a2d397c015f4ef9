/*
 * Walks to the screens and dialogs of the app and checks that each can be used, or keeps a picture
 * of each instead. A way is a function that leads a tour to one screen; small builders join ways
 * into longer ones, and the tables of sections, pages and dialogs are merged into one that is
 * walked by name. The names are split over up to four tests, each of which gathers its faults and
 * fails at the end. A last test opens people and places one by one and looks for faint texts.
 */
import { mkdirSync } from 'node:fs';
import { addressWithBgg } from '../playwright.config';
import type { RouteName } from '../src/app/routes';
import type { BoardgameTab } from '../src/models/enumerations';
import { findFaintTexts } from './faint_texts';
import { findFaultsInLargeLetters, setLetters } from './large_letters';
import { logOfEverything } from './log_of_everything';
import { findWrongMargins } from './margins';
import { expect, test } from './test';
import { Tour } from './tour';
import { expectAccessible, restore } from './user';

/**
 * To look at the screens: `PICTURES=folder` keeps a picture of each. What they show is chosen by
 * `LANGUAGE=de`, `SIZE=360x640`, `LETTERS=32` (pixels; 16 is usual), `DARK=1`, `GAMES=2000`, `PLAYS=20000` and
 * `EMPTY=1`. `SCREENS=GAMES,/play` leaves out all others.
 */
const { PICTURES, LANGUAGE = 'en', SIZE = '390x844', LETTERS } = process.env;
/**
 * Any text that is not empty switches `DARK` and `EMPTY` on, even `0`.
 */
const { DARK, GAMES, PLAYS, EMPTY } = process.env;
/**
 * Stays undefined without `SCREENS`, which later means that no name is left out.
 */
const chosen = process.env.SCREENS?.split(',');
/**
 * `360x640` becomes 360 and 640. The defaults only fill in a missing part: `360` alone gives a
 * height of 844.
 */
const [width = 390, height = 844] = SIZE.split('x').map(Number);

test.use({
  baseURL: addressWithBgg,
  locale: LANGUAGE === 'en' ? 'en-GB' : LANGUAGE,
  viewport: { width, height },
  actionTimeout: 10_000,
  colorScheme: DARK ? 'dark' : 'light',
});

/**
 * Building a way does nothing yet. It acts when it is called with a tour, so all ways can be put
 * together while the tests are being declared.
 */
type Way = (tour: Tour) => Promise<void>;

const section =
  (title: Parameters<Tour['section']>[0]): Way =>
  tour =>
    tour.section(title);

/**
 * Each further argument is the list of arguments for one `tour.tap`: `['delete', 'menuitem']`
 * becomes `tour.tap('delete', 'menuitem')`. The taps wait for each other, since each may need what
 * the one before has opened.
 */
const after = (way: Way, ...taps: Parameters<Tour['tap']>[]): Way => {
  return async tour => {
    await way(tour);
    for (const tap of taps) await tour.tap(...tap);
  };
};

/**
 * Can be nested: `first(first(forums))` taps the first entry of the forums, and then the first
 * entry of what that opened.
 */
const first = (way: Way): Way => {
  return async tour => {
    await way(tour);
    await tour.tapFirst();
  };
};

/**
 * `satisfies` makes the compiler complain if a tab is added to the enumeration without a way here.
 * The two excluded tabs have no entry in this table.
 */
const sections = {
  FRIENDS: section('friends_collection'),
  GAMES: section('games'),
  PLAYS: section('plays'),
  MORE: section('more'),
  PLAYERS: section('players'),
  LOCATIONS: section('locations'),
  LENTS: section('games_lent'),
  CHALLENGES: section('challenges'),
  METTINGS: section('mettings'),
  HOTNESS: section('hotness'),
  SEARCH: section('search'),
  RANKING: section('ranking'),
  CREDITS: section('credits'),
  COMPARE_PLAYERS: section('stat_players'),
  LEAGUES: section('leagues'),
  CAMPAIGNS: section('campaigns'),
} satisfies Record<Exclude<BoardgameTab, 'DASHBOARD' | 'SHOP'>, Way>;

const settings: Way = async tour => {
  await tour.home();
  await tour.tap('settings');
};
const customization = after(settings, ['customization']);
const tools = after(sections.MORE, ['mini_apps_title']);
const game = first(sections.GAMES);
const play = first(sections.PLAYS);
const assistants = after(sections.MORE, ['apps_ai'], ['ok']);
const forums = after(game, ['forum', 'tab']);
const files = after(game, ['files', 'tab']);

/**
 * Both pages for new challenges go on from here and differ only in the last tap.
 */
const newChallenge = after(sections.CHALLENGES, ['new_challenge']);

/** Only BGG knows who made the games. */
const credits: Way = async tour => {
  await tour.section('credits');
  // The question below is asked once, so the screen has to be at rest; a button that appeared
  // later would be missed.
  await tour.settle();
  // Without the button there is nothing to fetch, and the way already ends where it should.
  if (!(await tour.isShown('update_bgg_data'))) return;
  await tour.tap('update_bgg_data');
  await tour.leaveJob();
};

const development: Way = async tour => {
  await after(settings, ['about'])(tour);
  // The delay lies between press and release, which makes this a long press of 1.5 seconds. The
  // button tapped below is looked for on the page before, hence the step back.
  await tour.page.getByRole('main').locator('img').click({ delay: 1500 });
  await tour.page.goBack();
  await tour.page.getByRole('button', { name: 'Development' }).tap();
};

/** These need a scanned code or a game of their own, and are checked in the tests that use them. */
type Elsewhere = '/sharePlay' | '/mini-apps-points' | '/mini-apps-nek_syndicate-points';

/** The way to each of the other pages. */
const pages = {
  '/': tour => tour.home(),
  '/game': game,
  '/play': play,
  '/player': first(sections.PLAYERS),
  '/location': first(sections.LOCATIONS),
  '/new-play': after(sections.PLAYS, ['new_play']),
  '/preferences': settings,
  '/preferences-bgg': after(settings, ['bgg']),
  '/preferences-backup': after(settings, ['backup']),
  '/preferences-customization': customization,
  '/preferences-order-sections': after(customization, ['order_sections']),
  '/preferences-order-dashboard': after(customization, ['order_dashboard']),
  '/preferences-order-games': after(customization, ['order_sections_games']),
  '/preferences-database': after(settings, ['database']),
  '/about': after(settings, ['about']),
  '/new-challenge': after(newChallenge, ['record_plays']),
  '/new-challenge-template': after(newChallenge, ['lone_ranger']),
  '/final-scoring': after(play, ['final_scoring']),
  '/person': first(credits),
  '/publisher': first(after(credits, ['publishers', 'tab'])),
  '/gallery': async tour => {
    await game(tour);
    await tour.tap('images', 'tab');
    // The tabs hide rather than remove what they hold if several pictures match, so only visible
    // buttons count, and the last of them is taken.
    await tour.page.locator('button:has(img):visible').last().tap();
  },
  '/sharing-preview': after(sections.MORE, ['photos']),
  '/challenge': async tour => {
    await sections.CHALLENGES(tour);
    await tour.page.getByRole('button', { name: /%/ }).tap();
  },
  '/league': first(sections.LEAGUES),
  '/campaign': first(sections.CAMPAIGNS),
  '/metting': first(sections.METTINGS),
  '/new-league': after(sections.LEAGUES, ['new_league']),
  '/new-campaign': after(sections.CAMPAIGNS, ['new_campaign']),
  '/new-metting': after(sections.METTINGS, ['new_metting']),
  '/custom-fields': after(sections.MORE, ['custom_fields']),
  '/custom-fields-new': async tour => {
    // The table may refer to itself here because this runs only when the way is walked, long after
    // `pages` has its value.
    await pages['/custom-fields'](tour);
    // The menus of the fields begin with the same words.
    await tour.page.getByRole('button', { name: tour.text('more_options'), exact: true }).tap();
    await tour.tap('new_custom_field_for_games', 'menuitem');
  },
  '/image-ranking': after(sections.MORE, ['create_ranking']),
  '/mini-apps': tools,
  '/mini-apps-life-points': after(tools, ['life_points_title']),
  '/mini-apps-countdown': after(tools, ['countdown_title']),
  '/only-in-play-mini-app': after(tools, ['points_title']),
  '/gallery-list': after(settings, ['database'], ['view_download_images']),
  '/forums-threads': first(forums),
  '/forums-articles': first(first(forums)),
  '/files': first(files),
  '/apps-ai': assistants,
  '/rules-ai': after(assistants, ['rules_ai']),
  '/dev': development,
  '/mini-apps-austria-cards': after(tools, ['austria_hotel_cards_title']),
  '/mini-apps-odin-cards': after(tools, ['fest_for_odin_title']),
} satisfies Record<Exclude<RouteName, Elsewhere>, Way>;

/** One of each kind; the others have the same frames. */
const dialogs = {
  menu: after(sections.PLAYERS, ['more_options']),
  'round menu': after(game, ['more_options']),
  question: after(game, ['more_options'], ['delete', 'menuitem']),
  list: after(settings, ['language']),
  news: after(settings, ['whats_new']),
  colours: after(customization, ['select_theme_primary_color']),
  filter: after(sections.GAMES, ['filter']),
  form: after(sections.PLAYERS, ['new_player']),
  date: after(play, ['day_play']),
  scores: after(play, ['score']),
  players: after(play, ['more_options'], ['select_players', 'menuitem']),
  'shared picture': after(sections.PLAYS, ['share']),
} satisfies Record<string, Way>;

/**
 * `forums` and `files` stop at the tab of a game, while `/forums-threads` and `/files` go one tap
 * further. Keys must differ between the tables, as a later one would replace an earlier one
 * without a word.
 */
const ways: Readonly<Record<string, Way>> = { ...sections, ...pages, forums, files, ...dialogs };

/** Nothing leads to the assistants and to the cards unless the server has something for them. */
const chat = [{ lang: 'English', url: 'https://chat.example/' }];
const card = { name: 'Shepherd', description: 'You may take one sheep.' };
const odinCards = [{ ...card, number: 'A1', points: 1, type: 'ANYTIME_CARD' }];
const austriaCards = [{ ...card, id: 1 }];
/**
 * Stands in for the answer of the server. English and Spanish get the same cards, as only their
 * presence matters for reaching the screens.
 */
const content = {
  country: null,
  rules: { items: [{ bggId: 2, chat }] },
  odin_cards_en: odinCards,
  odin_cards_es: odinCards,
  grand_hotel_austria_cards_en: austriaCards,
  grand_hotel_austria_cards_es: austriaCards,
};

/**
 * Names must match a key exactly, slash included. One that matches nothing is dropped silently.
 */
const names = Object.keys(ways).filter(name => chosen?.includes(name) ?? true);
/**
 * Never more parts than names, so no part is empty: two chosen screens make two tests, and none
 * makes no test at all.
 */
const PARTS = Math.min(4, names.length);
for (let part = 0; part < PARTS; part++) {
  test(`every screen can be used by everybody, part ${part + 1} of ${PARTS}`, async ({ page }) => {
    // Half an hour for a part, since it walks many screens one after the other.
    test.setTimeout(1_800_000);
    if (PICTURES) mkdirSync(PICTURES, { recursive: true });
    // Set before the first page is loaded, so that no request for the content gets past it.
    await page.route('**/api/content', route => route.fulfill({ json: content }));
    const tour = new Tour(page, LANGUAGE);
    if (LETTERS) await setLetters(page, Number(LETTERS));
    if (!EMPTY) {
      await restore(
        page,
        logOfEverything({ games: Number(GAMES ?? 60), plays: Number(PLAYS ?? 300) }),
        LANGUAGE,
      );
    }
    const faults: string[] = [];
    // Deals the names out in turn: with four parts, part 0 gets the names 0, 4, 8 and so on.
    // Neighbours in the tables, which are often alike, end up in different parts.
    for (const name of names.filter((_, i) => i % PARTS === part)) {
      try {
        await ways[name]?.(tour);
        await tour.settle();
        // The slash would mean a folder: `/new-play` is kept as `_new-play.png`. With pictures the
        // checks below are left out, so only a screen that can't be reached or pictured is a
        // fault.
        if (PICTURES) await page.screenshot({ path: `${PICTURES}/${name.replace('/', '_')}.png` });
        else {
          // Dark comes last and stays on, so the margins and the large letters are checked in dark
          // colours.
          for (const colorScheme of ['light', 'dark'] as const) {
            await page.emulateMedia({ colorScheme });
            await expectAccessible(page);
          }
          expect(await findWrongMargins(page)).toEqual([]);
          expect(await findFaultsInLargeLetters(page)).toEqual([]);
        }
      } catch (error) {
        // One list of all is more useful than the first.
        faults.push(`${name}: ${error}`);
      }
    }
    expect(faults).toEqual([]);
  });
}

test('small letters can be read on the colours of all people and places', async ({ page }) => {
  test.setTimeout(600_000);
  await restore(page, logOfEverything(), LANGUAGE);
  // The lists only hold rows that are in sight.
  await page.setViewportSize({ width, height: 4000 });
  const tour = new Tour(page, LANGUAGE);
  // Looked up again at each use, so it also finds the rows that are drawn after going back.
  const rows = page.getByRole('main').getByRole('listitem').filter({ visible: true });
  const faults: string[] = [];
  for (const section of ['players', 'locations'] as const) {
    await tour.section(section);
    await tour.settle();
    // The rows are counted once, while the list is open; inside the loop another page takes its
    // place. Going by number relies on the list keeping its order.
    for (let i = 0, count = await rows.count(); i < count; i++) {
      await rows.nth(i).getByRole('button').first().tap();
      await tour.settle();
      // Serves only to say in the report whose page has the faint text.
      const name = await page.getByRole('heading', { level: 1 }).first().innerText();
      for (const text of await findFaintTexts(page)) faults.push(`${name}: ${text}`);
      await page.goBack();
    }
  }
  expect(faults).toEqual([]);
});
