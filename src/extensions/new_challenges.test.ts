import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import { testGame, testPlayer } from '#/models/test_records';
import * as types from './challenge_type';
import * as friends from './template_friends_challenge';
import * as templates from './template_local_challenge';

test.each<[ChallengeType, string]>([
  ['GAMES_X_TIMES', 'Play 5 games 5 times each'],
  ['RECORD_PLAYS', 'Log 10 plays'],
  ['NEXT_H_INDEX', 'Reach 4 as your h-index'],
  ['REACH_SCORE', 'Reach 100 points'],
  ['RECORD_PLAYS_DAYS', 'Play on set days'],
])('a new %s challenge asks: %s', (type, goal) => {
  const form = types.newChallengeState(type, 'LOCAL', 3);
  expect(form.challengeType).toBe(type);
  expect(ChallengeState.subTitle(testTexts('en'), form)).toBe(goal);
});

test('a goal reads well while it is entered, and German nouns keep their capitals', () => {
  const form = {
    ...types.newChallengeState('RECORD_PLAYS', 'LOCAL', null),
    playsChallengeCount: null,
  };
  expect(ChallengesNewState.subTitle(testTexts('en'), form)).toBe('Log 0 plays');
  expect(ChallengesNewState.subTitle(testTexts('de'), form)).toBe('Spiele 0 Partien');
});

test('without an h-index the first aim is 3, and the form does not name it', () => {
  const form = types.newChallengeState('NEXT_H_INDEX', 'LOCAL', null);
  expect(form.reachHIndex).toBe(3);
  expect(types.newChallengeState('NEXT_H_INDEX', 'LOCAL', 0).reachHIndex).toBe(1);
  expect(ChallengesNewState.subTitle(testTexts('en'), form)).toBe('Next h-index');
});

const games = [testGame(1), testGame(2)];
const friend = testPlayer(5);
const choices = { games, periodStart: '2024-03-01', periodEnd: '2024-03-31', player: friend };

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
  expect(templates.newChallengeState(template, choices)).toMatchObject({
    challengeRegion: 'LOCAL',
    templateLocalChallenge: template,
    gamesSelected: games,
    periodStart: '2024-03-01',
    periodEnd: '2024-03-31',
    ...values,
  });
});

test('a challenge to friends is about the best score', () => {
  expect(friends.newChallengeState('BEST_SCORE_TO')).toMatchObject({
    challengeRegion: 'FRIENDS',
    challengeType: 'MAX_SCORE',
    templateFriendsChallenge: 'BEST_SCORE_TO',
  });
});
