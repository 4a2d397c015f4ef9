/*
 * Checks how column descriptions convert rows in both directions. `fromMap` takes a raw row, fills
 * in defaults and throws when a required value is missing or of the wrong type; `toMap` checks the
 * values again on their way out. A few records with special columns serve as samples: flags,
 * sizes, packed ids and the days of a challenge.
 */
import { expect, test } from 'vitest';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { InfoGenericRepository } from '#/models/repository/info_generic_repository';
import { MettingsRepository } from '#/models/repository/mettings_repository';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import { RulesChatAIRepository } from '#/models/repository/rules_chat_ai_repository';

test('a row from a backup gets its defaults, and nothing else is made up', () => {
  // Every column is expected as null unless listed after the spread, so a new default makes this
  // fail until it is added. 'tall' is no number and gives 0.
  expect(GameRepository.fromMap({ name: 'Azul', widthImage: 300, heightImage: 'tall' })).toEqual({
    ...Object.fromEntries(Object.keys(GameRepository.columns).map(name => [name, null])),
    name: 'Azul',
    widthImage: 300,
    heightImage: 0,
    cooperative: 0,
    own: 0,
    prevowned: 0,
    fortrade: 0,
    want: 0,
    wanttoplay: 0,
    wanttobuy: 0,
    wishlist: 0,
    preordered: 0,
    visible: 1,
    expansion: 0,
    copies: 1,
  });
  // `online` is a flag and becomes 0; `noInStats` is merely optional in this table and stays null.
  expect(PlaysRepository.fromMap({ playDate: '2024-03-07', gameId: 3 })).toMatchObject({
    id: null,
    online: 0,
    quantity: 1,
    noInStats: null,
  });
  expect(
    InfoGenericRepository.fromMap({ id: 1, playDate: '', gameId: 3, hasWinner: 2 }),
  ).toMatchObject({
    hasWinner: false,
    countPlayers: null,
    playerIds: [],
  });
});

// Each case names the column at fault. The score of 2.5 is put in after `fromMap`, so it is
// `toMap` that has to refuse it.
test.each([
  ['a missing name', () => GameRepository.fromMap({ name: null }), 'name'],
  ['a text as number', () => PlaysRepository.fromMap({ playDate: '', gameId: '3' }), 'gameId'],
  [
    'a missing flag',
    () => MettingsRepository.fromMap({ name: '', players: '', games: '' }),
    'active',
  ],
  [
    'half a point on its way into the table',
    () =>
      PlayersPlaysRepository.toMap({
        ...PlayersPlaysRepository.fromMap({ playId: 1, playerId: 1 }),
        score: 2.5,
      }),
    'score',
  ],
])('refuses %s', (_, convert, column) => {
  // The message must begin with the column's name and a colon.
  expect(convert).toThrow(new RegExp(`^${column}: `));
});

test('a row survives the way through a backup', () => {
  const game = { ...GameRepository.empty(), id: 4, name: 'Ñandú', average: 7.5 };
  // Passing through JSON text shows that the map holds only what a file can carry.
  expect(GameRepository.fromMap(JSON.parse(JSON.stringify(GameRepository.toMap(game))))).toEqual(
    game,
  );
  expect(GameRepository.toMapWithoutId(game)).not.toHaveProperty('id');
});

test('the ids of expansions are stored as one text, and broken pieces are dropped', () => {
  const rules = RulesChatAIRepository.fromMap({
    bggId: 1,
    chatJson: '{}',
    expansions: '12,abc,,34',
  });
  // 'abc' and the empty piece between the commas give no id, which leaves 12 and 34.
  expect(rules.expansions).toEqual([12, 34]);
  expect(RulesChatAIRepository.toMap(rules)).toMatchObject({ expansions: '12,34' });
  expect(RulesChatAIRepository.fromMap({ bggId: 1, chatJson: '' }).expansions).toEqual([]);
});

// Only a piece equal to 1 counts: in the second case 2 and x are false, and just the third and
// seventh days are true. A short or missing text is filled up with false to seven days.
test.each([
  ['1,0,0,0,0,1,1', [true, false, false, false, false, true, true]],
  ['0,2,1,x,0,0,1', [false, false, true, false, false, false, true]],
  ['1', [true, false, false, false, false, false, false]],
  [null, [false, false, false, false, false, false, false]],
])('the days %s of a challenge', (recordPlaysDays, days) => {
  const challenge = ChallengeRepository.fromMap({
    name: '',
    region: 'local',
    challengeType: '',
    createdBy: '',
    createdDate: '',
    periodStart: '',
    periodEnd: '',
    recordPlaysDays,
  });
  expect(ChallengeRepository.getRecordPlaysDaysBools(challenge)).toEqual(days);
});
