/*
 * Checks that a state survives being written and read back, using one long JSON text in which each
 * saved value differs from that of a fresh start. The round trip compares texts, so the order of
 * keys and the form of numbers count too. Further tests damage or leave out one key at a time and
 * expect the other keys to be unaffected and the log to get one error that does not show the
 * value. The log function is replaced for all tests here and its calls are cleared before each, so
 * a count of calls belongs to one test.
 */
import { dequal } from 'dequal';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { LogsModule } from '#/platform/logs_module';
import { fromJson, toJson } from '#/store/app_document';
import { AppState } from '#/store/app_state';
import { PreferencesState } from '#/store/preferences';

/**
 * The spy records the errors for the assertions and keeps them from the real log. `mockClear`
 * forgets the calls but leaves the empty implementation in place, so this is needed only once.
 */
const logged = vi.spyOn(LogsModule, 'logErrorToDataBase').mockImplementation(() => {});
vi.spyOn(console, 'log').mockImplementation(() => {});
beforeEach(() => logged.mockClear());

/** Every value differs from that of a first start. The order is that of `savedDocument`. */
const everythingChanged = [
  '{"test":true,"locale":"de","dev":true,"analyticConsent":true,"bggConsent":true',
  '"statsDashboardUser1":4,"statsDashboardUser2":5,"gamesListLayout":1',
  '"playsListLayout":1,"bggUser":"meeple","bggUserId":77,"logged":true,"totalGamesDashboard":false',
  '"ownDashboard":false,"prevownedDashboard":true,"fortradeDashboard":true,"wantDashboard":true',
  '"wanttoplayDashboard":false,"wanttobuyDashboard":true,"wishlistDashboard":false',
  '"preorderedDashboard":true,"searchTypes":1,"orderGamesField":11,"orderAscGames":false',
  '"showExpansion":false,"numberOfPlayersFilter":3,"timeFilter":60,"ageFilter":12',
  '"searchAll":false,"searchOwn":true,"searchPrevowned":true,"searchFortrade":true',
  '"searchWant":true,"searchWanttoplay":true,"searchWanttobuy":true,"searchWishlist":true',
  '"searchPreordered":true,"games_tags":["with, comma","Ñandú"]',
  '"installedDate":"2024-01-02 03:04:05","exploreBGGUsers":["friend"]',
  '"versionApp":"1.2.3"',
  '"playsRange":{"playRange":7,"fromDay":"2024-02-01 00:00:00","fromToDay1":null,"fromToDay2":null}',
  '"playsRangePlayers":{"playRange":8,"fromDay":null,"fromToDay1":"2024-02-02 00:00:00","fromToDay2":"2024-02-03 00:00:00"}',
  '"playsRangeLocations":{"playRange":0,"fromDay":null,"fromToDay1":null,"fromToDay2":null}',
  '"playsRangeStatPlayers":{"playRange":1,"fromDay":null,"fromToDay1":null,"fromToDay2":null}',
  '"appTheme":1,"appIndexColorTheme":3,"lastSyncDate":"2024-01-03 00:00:00","dailyBGGSync":true',
  '"addMePlayerInPlay":false,"addTagInCommentInPlay":false,"addLastLocationInPlay":false',
  '"playersSort":1,"resizeImage":0,"qualityImage":2',
  '"lastShareGamesDate":"2024-01-04 00:00:00","lastShareWeekendGamesDate":"2024-01-05 00:00:00"',
  '"lastAdsSyncDate":"2024-01-06 00:00:00","currentLang":"es","countriesSupported":"es,fr"',
  '"showAds":false,"inProgressChallenges":false,"pendingChallenges":false',
  '"completedChallenges":false,"failedChallenges":false,"completedMettings":false',
  '"pendingMettings":false,"hIndexProgressMePlayer":7.0,"hIndexMePlayer":6',
  `"oneMoreSectionInMenu":true,"orderSections":"${PreferencesState.getBoardGameTabOrdered().toReversed()}"`,
  '"orderGameSections":"9,0","lastPlayDate":"2024-01-07 00:00:00","orderDashboard":"11"',
  '"plays_tags":["solo"],"statIdPlayers":"3,7","completedLeagues":false',
  '"boardGameIdsImageRanking":[13,null],"titleImageRanking":"My \\"top\\"","captionImageRanking":""',
  '"gridSizeImageRanking":4,"showNumberImageRanking":false,"playerGamesSort":2',
  '"idsBlockedForMainAds":"a-1,b-2","noShowAIApps":true,"noShowInfoDialogInAI":true',
  '"onlyThesePlayers":true,"shareImageBetterQuality":true,"shareImageCaption":"#fun"',
  '"miniAppGames":{"miniApps":[{"miniAppId":"life_points","bggIds":[13,14]}]}',
  '"lifePointMiniApp":{"playId":null,"players":[{"player":{"id":1,"name":"Ana","color":null,"me":true,"image":null,"bggUsername":null,"isAnonymous":false,"isAutoma":false,"countPlays":3,"winner":null},"lifeHero":10,"lifeSecondary":-1}],"showLifeSecondary":true,"configured":true}',
  `"nekoSyndicatePointMiniApp":[{"resultId":2,${[1, 2, 3, 4].map(level => `"level${level}":{"byDeliver":${level},"completedCard":0,"sushiNoDeliver":0,"cardAnyDeliver":0,"emptyCard":1}`)},"mission1":6,"mission2":7,"mission3":-8}]`,
  '"countDownMiniApp":{"duration":90,"soundAtTheEnd":true,"endsAt":1700000000000,"left":500},"useAi":false',
  '"countryServices":"https://geo.example"',
  '"infoPublishers":[{"bggId":13,"name":"Woolly Games","caption":null,"image":"https://a.example/1.png","paragraphs":["Baa"],"video":null,"url":null}]',
  '"storageWarned":true,"agreedCountryServices":"https://geo.example"}',
].join(',');

describe('the saved state', () => {
  test('comes back as it was, down to the last value', () => {
    // A fresh state written as text has the keys of `savedDocument`, so a key that is added there
    // and forgotten in `everythingChanged` shows up in `unchanged`. A field left at its default
    // has to be found as well: it would pass the round trip below even if reading ignored it.
    const first = JSON.parse(toJson(AppState.init()));
    const changed = JSON.parse(everythingChanged);
    // `dequal` compares by content. With `===` each array and object would count as changed,
    // because the two texts are parsed into separate objects.
    const unchanged = Object.keys(first).filter(
      key => !(key in changed) || dequal(changed[key], first[key]),
    );
    expect(unchanged, 'add these to `everythingChanged`, with another value').toEqual([]);

    // Comparing text also covers what `JSON.parse` would hide: `hIndexProgressMePlayer` must come
    // back as `7.0`, not as `7`.
    expect(toJson(fromJson(everythingChanged).state)).toBe(everythingChanged);
    // A value that cannot be read is logged and replaced by its default, so a silent log means
    // that none was refused.
    expect(logged).not.toHaveBeenCalled();
  });

  test('finds the fields that it names differently', () => {
    // The round trip would also pass if reading and writing agreed on a wrong place, so this looks
    // at the state itself. For example `searchTypes` 1 must arrive as `games.filter` 'DESIGNER',
    // and `statIdPlayers` "3,7" as the numbers 3 and 7.
    expect(fromJson(everythingChanged).state).toMatchObject({
      games: {
        filter: 'DESIGNER',
        order: 'LAST_PLAY',
        orderAsc: false,
        tags: ['with, comma', 'Ñandú'],
      },
      collectionBGG: { username: 'meeple', bggUserId: 77, logged: true },
      plays: { playRange: { playRange: 'FROM_DAY' }, tags: ['solo'] },
      currentPlayer: { playRange: { playRange: 'FROM_TO_DAY' } },
      currentLocation: { playRange: { playRange: 'ALL' } },
      statPlayers: { playRange: { playRange: 'YEAR_1' }, idPlayers: [3, 7] },
      players: { hIndexMePlayer: 6, hIndexProgressMePlayer: 7 },
      imageRanking: { boardGameIds: [13, null], title: 'My "top"', caption: '' },
    });
  });

  test('of another version starts with what is new and ignores what is gone', () => {
    const { state } = fromJson('{"dev":true,"goneLongAgo":1}');
    const { preferences, ...others } = AppState.init();
    // `fromJson` makes its own initial state, so the four creation dates need not equal those in
    // `others`, and any string will do. The theme is listed because `fromJson` sets it to light
    // when the text names none.
    expect(state).toEqual({
      ...others,
      plays: { ...others.plays, date: expect.any(String) },
      newPlay: { ...others.newPlay, dateTime: expect.any(String) },
      newLeague: { ...others.newLeague, createdDate: expect.any(String) },
      newCampaign: { ...others.newCampaign, createdDate: expect.any(String) },
      preferences: { ...preferences, dev: true, appTheme: 'LIGHT' },
    });
  });

  test('loses only the value that is damaged, and logs no word of it', () => {
    const document = JSON.parse(everythingChanged);
    // Each key in turn holds an object that its kind cannot read. The result must equal that of a
    // text without the key, so damage counts as absence.
    for (const key of Object.keys(document)) {
      const { [key]: _, ...rest } = document;
      // `beforeEach` runs once for the whole test, but the count below is for one key.
      logged.mockClear();
      const { state } = fromJson(JSON.stringify({ ...rest, [key]: { private: 'secret' } }));
      // Only the saved texts are compared, which leaves out the creation dates that may differ
      // between two calls of `fromJson`.
      expect(toJson(state), key).toBe(toJson(fromJson(JSON.stringify(rest)).state));
      expect(logged, key).toHaveBeenCalledOnce();
      const [error] = logged.mock.calls[0] as [Error];
      expect(error.message).toContain(`"${key}"`);
      // The stack and the cause are searched too: an error passed along as the cause could carry
      // the value into the log behind a harmless message.
      expect(`${error.message} ${error.stack} ${error.cause}`).not.toContain('secret');
    }
  });

  // These values come close to valid ones. `playersSort` is 1 in `everythingChanged`, yet 2, -1
  // and a half are refused, and so is a number in quotes. One wrong element refuses the whole list
  // of tags.
  test.each([
    ['playersSort', 2],
    ['playersSort', -1],
    ['playersSort', 0.5],
    ['hIndexMePlayer', '6'],
    ['games_tags', ['solo', 1]],
    ['orderDashboard', 'a,b'],
    ['playsRange', { playRange: 9 }],
    ['lifePointMiniApp', { playId: 1, players: [{}], showLifeSecondary: true, configured: true }],
  ])('refuses %s %j', (key, value) => {
    const { state } = fromJson(JSON.stringify({ [key]: value }));
    expect(toJson(state)).toBe(toJson(fromJson('{}').state));
    expect(logged).toHaveBeenCalledOnce();
  });

  test('drops what is no player from the players to compare', () => {
    // This list is read piece by piece, unlike the tags: of "3,,x,7" the empty piece and `x` are
    // dropped, while 3 and 7 stay in their order and nothing is refused as a whole.
    expect(fromJson('{"statIdPlayers":"3,,x,7"}').state.statPlayers.idPlayers).toEqual([3, 7]);
  });

  test('that is no JSON object is refused without being quoted', () => {
    // The first and the last text fail in `JSON.parse`; the three between them parse, but to an
    // array, a string and null. The pattern is anchored at both ends, so a message that added a
    // quotation of the text would not match.
    for (const json of ['{"bggPassword":"secret', '["secret"]', '"secret"', 'null', '']) {
      expect(() => fromJson(json)).toThrow(/^The saved state is no JSON object$/);
    }
  });
});

describe('the order of the menu', () => {
  const offered = PreferencesState.getBoardGameTabOrdered();
  const reversed = offered.toReversed();

  // In the row with 5 twice, 5 has taken the place of `reversed[0]`: the first 5 counts, the
  // second is dropped, and the displaced section is added at the end. In the row with 0 and 4 both
  // are dropped, and the two sections they displaced follow in the offered order.
  test.each([
    ['the order chosen', reversed, reversed],
    ['new sections last', [5, 2], [5, 2, ...offered.filter(tab => tab !== 5 && tab !== 2)]],
    ['no section that is gone', [...reversed, 99], reversed],
    [
      'no section twice',
      [5, ...reversed.slice(1)],
      [5, ...reversed.slice(1).filter(tab => tab !== 5), reversed[0]],
    ],
    [
      'neither the dashboard nor More',
      [0, 4, ...reversed.slice(2)],
      [...reversed.slice(2), ...offered.slice(-2)],
    ],
    ['everything when nothing was chosen', [], offered],
  ])('keeps %s', (_, stored, expected) => {
    const { state } = fromJson(JSON.stringify({ orderSections: stored.join() }));
    expect(state.preferences.orderSections).toEqual(expected);
  });
});

describe('the BGG password', () => {
  test('is never written', () => {
    // The password is set first, because an initial state has none and would pass whatever
    // `toJson` did.
    const state = AppState.withPassword(AppState.init(), 'secret');
    expect(toJson(state)).not.toContain('secret');
  });

  test('that an older version saved is handed out apart from the state', () => {
    const { state, bggPassword } = fromJson('{"bggUser":"meeple","bggPassword":"secret"}');
    expect(bggPassword).toBe('secret');
    // `JSON.stringify` shows the whole state, whereas `toJson` would leave out a password that had
    // slipped into `collectionBGG`.
    expect(JSON.stringify(state)).not.toContain('secret');
    expect(fromJson('{"bggPassword":""}').bggPassword).toBeNull();
  });
});
