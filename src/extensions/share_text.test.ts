/*
 * Checks the sentences with which plays, meetings, leagues and campaigns are shared. One set of
 * records, all built around the same owner, is used throughout, and single tests overwrite just
 * the values they are about. First all languages are searched for the names, dates and scores that
 * must appear; then the exact English wording is compared for wins, missing scores, links and
 * missing dates.
 */
import { describe, expect, test } from 'vitest';
import { getHumanDateStringLang } from '#/extensions/date_time';
import { languages } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import { CampaignState } from '#/models/campaign_state';
import { LeagueState } from '#/models/league_state';
import { MettingState } from '#/models/metting_state';
import { PlayState } from '#/models/play_state';
import { testGame, testLeague, testPlay, testPlayer, testResult } from '#/models/test_records';

const english = testTexts('en');
const owner = testPlayer(1);
const game = testGame(1, { name: 'Catan', bggId: 13 });
/**
 * This is the result of the owner, as both have the id 1. The tests on winning depend on that
 * match.
 */
const won = testResult(1, { winner: true, score: 45 });
const play = testPlay(1, { game, players: [won, testResult(2), testResult(3)] });

const metting: MettingState = {
  id: 1,
  name: 'Friday',
  players: [],
  location: null,
  games: [],
  active: false,
  finished: true,
  initialDate: '2024-05-02 20:00:00',
};
const league = testLeague({ name: 'Spring Cup', completed: true });
const campaign: CampaignState = {
  id: 1,
  name: 'Gloom',
  game,
  completed: false,
  createdDate: null,
  players: [],
};
/**
 * The position alone tells a win from a defeat in these standings; the score is the same 120
 * unless a test sets another.
 */
const standings = (position: number, score = 120) => [{ player: owner, score, position }];
/**
 * The winner flag stays true for the second place too, so the two campaign cases below differ only
 * in the position.
 */
const campaignPositions = (position: number, score: number | null = 120) => [
  { player: { id: 1, player: owner, score, winner: true }, position },
];

test.each(languages)('in "%s" every text names all that it is about', language => {
  const texts = testTexts(language);
  // The options have to be those used for the shared texts, or the expected day would be written
  // differently.
  const day = (date: string) =>
    getHumanDateStringLang(texts, date, { useToday: false, addYear: false });
  // Each kind is shared once as a win and once without one. The score is expected only in the
  // texts of a win.
  const cases = [
    [PlayState.getShareText(texts, play, owner, false), 'Catan', day(play.playDate), '3', '45'],
    [PlayState.getShareText(texts, play, null, false), 'Catan', day(play.playDate), '3'],
    [
      MettingState.getShareText(texts, metting, standings(1), [play], owner),
      day('2024-05-02'),
      '120',
    ],
    [MettingState.getShareText(texts, metting, standings(2), [play], owner), day('2024-05-02')],
    [LeagueState.getShareText(texts, league, standings(1), owner), 'Spring Cup', '120'],
    [LeagueState.getShareText(texts, league, standings(2), owner), 'Spring Cup'],
    [CampaignState.getShareText(texts, campaign, campaignPositions(1), owner), 'Gloom', '120'],
    [CampaignState.getShareText(texts, campaign, campaignPositions(2), owner), 'Gloom'],
  ] as const;
  for (const [text, ...parts] of cases) {
    for (const part of parts) expect(text).toContain(part);
    // The hashtag ends the text, with exactly one space before it.
    expect(text).toMatch(/[^ ] #Ludorin$/);
    // Catches placeholders that were not filled in, texts that are lacking, and the stray spaces
    // left when an optional part drops out.
    expect(text).not.toMatch(/%%|not found| ,| {2}/);
  }
  // The eight texts of a language must all differ, so a translation that uses the same words for
  // winning and playing fails here.
  expect(new Set(cases.map(([text]) => text)).size).toBe(cases.length);
});

describe('a play', () => {
  // Starts from the play won by the owner and replaces only the given values. Player and link have
  // defaults, as few tests change them.
  const text = (values: Partial<typeof play>, player = owner, addLink = false) =>
    PlayState.getShareText(english, { ...play, ...values }, player, addLink);

  test('tells the points of the owner who won, and no others', () => {
    expect(text({})).toBe('I won Catan on March 7 with 3 players, scoring 45 #Ludorin');
    const played = 'I played Catan on March 7 with 3 players #Ludorin';
    // An owner who lost and one who was not at the table get the same sentence, without a score.
    expect(text({ players: [{ ...won, winner: false }, testResult(2), testResult(3)] })).toBe(
      played,
    );
    expect(text({}, testPlayer(9))).toBe(played);
  });

  test('does not count an automa among the players', () => {
    const automa = { ...testResult(2), player: { ...testPlayer(2), isAutoma: true } };
    expect(text({ players: [won, automa] })).toBe('I won Catan on March 7, scoring 45 #Ludorin');
  });

  // With one player the part about the company drops out as well, so only the score can make the
  // two sentences differ.
  test('tells a score of 0 but not a missing one', () => {
    expect(text({ players: [{ ...won, score: 0 }] })).toBe(
      'I won Catan on March 7, scoring 0 #Ludorin',
    );
    expect(text({ players: [{ ...won, score: null }] })).toBe('I won Catan on March 7 #Ludorin');
  });

  test('links to the game when BGG knows it', () => {
    // The number at the end is the bggId of the game. With 0 the link is left out and the hashtag
    // comes last again.
    expect(text({}, owner, true)).toMatch(/ https:\/\/\S+\/boardgame\/13$/);
    expect(text({ game: { ...game, bggId: 0 } }, owner, true)).toMatch(/#Ludorin$/);
  });
});

// First place with 0 points has to read like empty standings without an owner. This differs from a
// single play, where a win with 0 points is told.
test('nobody has won before the first play', () => {
  expect(LeagueState.getShareText(english, league, standings(1, 0), owner)).toBe(
    LeagueState.getShareText(english, league, [], null),
  );
  expect(MettingState.getShareText(english, metting, standings(1, 0), [], owner)).toBe(
    'Our game night on May 2 #Ludorin',
  );
});

test('nobody has won before the end', () => {
  expect(
    LeagueState.getShareText(english, { ...league, completed: false }, standings(1), owner),
  ).toBe('Standings of the league “Spring Cup” #Ludorin');
  expect(
    MettingState.getShareText(english, { ...metting, finished: false }, standings(1), [], owner),
  ).toBe('Our game night on May 2 #Ludorin');
});

// March 7 is the date of the test play, which steps in for the missing initialDate.
test('a meeting without a date has that of its first play', () => {
  expect(
    MettingState.getShareText(english, { ...metting, initialDate: null }, [], [play], null),
  ).toContain('March 7');
});

// The first place is enough for a win here. The null only removes the part about the score.
test('a campaign can be won without a score', () => {
  expect(CampaignState.getShareText(english, campaign, campaignPositions(1, null), owner)).toBe(
    'I won the campaign “Gloom” #Ludorin',
  );
});
