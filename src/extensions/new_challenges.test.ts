/*
 * Checks the forms for new challenges, made either from a challenge type or from a template, and
 * the line that states their goal. Forms made by type start with default numbers, which the tests
 * partly overwrite to reach the plural forms of a language. ChallengeState.subTitle and
 * ChallengesNewState.subTitle both take such a form, but differ for the h-index: the first names
 * the number to reach, the second does not.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import { testGame, testPlayer } from '#/models/test_records';
import * as types from './challenge_type';
import * as templates from './template_local_challenge';

test.each<[ChallengeType, string]>([
  ['GAMES_X_TIMES', 'Play 5 games 5 times each'],
  ['RECORD_PLAYS', 'Log 10 plays'],
  ['NEXT_H_INDEX', 'Reach an h-index of 4'],
  ['REACH_SCORE', 'Reach 100 points'],
  ['RECORD_PLAYS_DAYS', 'Play on set days'],
])('a new %s challenge asks: %s', (type, goal) => {
  // The 3 is the current h-index, so the challenge aims at 4. The goals of the other types show no
  // trace of it.
  const form = types.newChallengeState(type, 'LOCAL', 3);
  expect(form.challengeType).toBe(type);
  expect(ChallengeState.subTitle(testTexts('en'), form)).toBe(goal);
});

// A count still missing in the form reads as 0. Polish needs three forms, for 1, 22 and 12, and in
// Russian 21 takes the form of 1.
test.each<['en' | 'pl' | 'ru', Partial<ChallengesNewState>, string]>([
  ['en', { playsChallengeCount: null }, 'Log 0 plays'],
  ['en', { playsChallengeCount: 1 }, 'Log 1 play'],
  ['en', { challengeType: 'GAMES_X_TIMES', gamesChallengeCount: 1 }, 'Play one game 10 times'],
  ['pl', { playsChallengeCount: 1 }, 'Rozegrać 1 partię'],
  ['pl', { playsChallengeCount: 22 }, 'Rozegrać 22 partie'],
  ['pl', { playsChallengeCount: 12 }, 'Rozegrać 12 partii'],
  ['ru', { playsChallengeCount: 21 }, 'Сыграть 21 партию'],
  [
    'ru',
    { challengeType: 'GAMES_X_TIMES', gamesChallengeCount: 5, playsChallengeCount: 2 },
    'Сыграть в 5 игр по 2 раза',
  ],
])('in %s the goal %o reads: %s', (language, values, goal) => {
  // Rows that name no type keep RECORD_PLAYS, and values they leave out keep their defaults. That
  // is where the "10 times" of the row with one game comes from.
  const form = { ...types.newChallengeState('RECORD_PLAYS', 'LOCAL', null), ...values };
  expect(ChallengesNewState.subTitle(testTexts(language), form)).toBe(goal);
});

test('without an h-index the first aim is 3, and the form does not name it', () => {
  const form = types.newChallengeState('NEXT_H_INDEX', 'LOCAL', null);
  expect(form.reachHIndex).toBe(3);
  // An h-index of 0 is a known one and leads to 1. It must not be taken for a missing one, which
  // leads to 3.
  expect(types.newChallengeState('NEXT_H_INDEX', 'LOCAL', 0).reachHIndex).toBe(1);
  expect(ChallengesNewState.subTitle(testTexts('en'), form)).toBe('Next h-index');
});

const games = [testGame(1), testGame(2)];
const friend = testPlayer(5);
/**
 * Each template gets the same choices, including the player, though only some use them:
 * PLAY_WITH_BBF selects the friend, while HARD_AS_ROCK has to leave the players empty.
 */
const choices = {
  games,
  periodStart: '2024-03-01',
  periodEnd: '2024-03-31',
  player: friend,
  mechanic: null,
};

test.each<[TemplateLocalChallenge, Partial<ChallengesNewState>]>([
  [
    'LONE_RANGER',
    { challengeType: 'RECORD_PLAYS', playsChallengeCount: 10, numberOfPlayersSelected: [1] },
  ],
  ['SHELF_OF_SHAME', { challengeType: 'GAMES_X_TIMES', gamesChallengeCount: 2 }],
  ['BY_MECHANIC', { challengeType: 'GAMES_X_TIMES', playsChallengeCount: 1 }],
  ['SEVEN_PLAYS', { challengeType: 'RECORD_PLAYS_DAYS', playsChallengeCount: null }],
  ['HARD_AS_ROCK', { challengeType: 'RECORD_PLAYS', playersSelected: [] }],
  ['PLAY_WITH_BBF', { challengeType: 'RECORD_PLAYS', playersSelected: [friend] }],
])('the template %s fills the form', (template, values) => {
  // toMatchObject ignores fields that are not listed here, but a listed array has to match in
  // full, so an empty playersSelected really means nobody.
  expect(templates.newChallengeState(template, choices)).toMatchObject({
    challengeRegion: 'LOCAL',
    templateLocalChallenge: template,
    gamesSelected: games,
    periodStart: '2024-03-01',
    periodEnd: '2024-03-31',
    ...values,
  });
});
