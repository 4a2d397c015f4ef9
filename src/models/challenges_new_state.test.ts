/*
 * Checks how the form of a challenge becomes a row and whether the row can be read back. One
 * filled form serves as the base, and each test changes only the fields it is about before it
 * calls toRepository. The values read back go through the same converters that
 * ChallengeState.fromRepository uses, so writing and reading have to agree.
 */
import { expect, test } from 'vitest';
import * as challengeType from '#/extensions/challenge_type';
import { toChallengeRegion, toChallengeType, toTemplateLocalChallenge } from '#/extensions/string';
import * as templateLocal from '#/extensions/template_local_challenge';
import { ChallengesNewState } from '#/models/challenges_new_state';
import { ChallengeRegion, ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { testGame, testPlayer } from '#/models/test_records';

const period = { periodStart: '2024-03-01', periodEnd: '2024-03-31 23:59:59' };
/**
 * Ids and BGG ids differ, so a row shows which of them was stored. The weekdays are not
 * symmetrical, so a reversed order would be noticed.
 */
const filled: ChallengesNewState = {
  ...ChallengesNewState.init(),
  ...period,
  id: 7,
  name: 'March',
  gamesSelected: [testGame(1, { bggId: 13 }), testGame(2, { bggId: 822 })],
  playersSelected: [testPlayer(4)],
  playersBGGSelected: ['ana', 'ben'],
  numberOfPlayersSelected: [2, 3],
  recordPlaysDays: [true, false, false, false, false, true, true],
};

test('a challenge keeps everything that the form holds', () => {
  const row = ChallengesNewState.toRepository(filled, null);
  // The id is null although the form has 7, because toRepository always makes a new row;
  // getChanges serves edits. The start gains a time, and an empty selection becomes an empty text.
  expect(row).toMatchObject({
    id: null,
    name: 'March',
    region: 'local',
    createdBy: '',
    periodStart: '2024-03-01 00:00:00',
    periodEnd: '2024-03-31 23:59:59',
    gamesFilter: '1,2',
    playersLocalIds: '4',
    playersBggUsernames: 'ana,ben',
    playersCount: '2,3',
    locationsLocalIds: '',
    templateLocalChallenge: null,
  });
  expect(ChallengeRepository.getRecordPlaysDaysBools(row)).toEqual(filled.recordPlaysDays);
});

test('games of a challenge with others are known by their BGG ids', () => {
  const form: ChallengesNewState = { ...filled, challengeRegion: 'PUBLIC' };
  // Ids of stored games mean something only locally, so every region but LOCAL writes the BGG ids.
  expect(ChallengesNewState.toRepository(form, 'ana')).toMatchObject({
    gamesFilter: '13,822',
    createdBy: 'ana',
  });
});

test('a form without a period cannot be stored', () => {
  const form = { ...filled, periodEnd: null };
  // The call is wrapped in a function so that expect can catch the error, whose message has to
  // contain this word.
  expect(() => ChallengesNewState.toRepository(form, null)).toThrow('period');
});

test('types, regions and templates are read back from their rows', () => {
  const stored = (values: Partial<ChallengesNewState>) =>
    ChallengesNewState.toRepository({ ...filled, ...values }, null);
  // Looping over the enumerations themselves covers a member that is added later.
  for (const type of ChallengeType) {
    const row = stored({ challengeType: type });
    expect(toChallengeType(row.challengeType)).toBe(type);
    // The form lowercases member names on its own, so this ties its spelling to that of the
    // extension.
    expect(row.challengeType).toBe(challengeType.code(type));
  }
  for (const region of ChallengeRegion) {
    expect(toChallengeRegion(stored({ challengeRegion: region }).region)).toBe(region);
  }
  for (const template of TemplateLocalChallenge) {
    const { templateLocalChallenge } = stored({ templateLocalChallenge: template });
    expect(toTemplateLocalChallenge(templateLocalChallenge ?? '')).toBe(template);
    expect(templateLocalChallenge).toBe(templateLocal.code(template));
  }
});
