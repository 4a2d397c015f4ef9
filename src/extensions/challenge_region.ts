import type { ChallengeRegion, ChallengeType } from '#/models/enumerations';

/** The types that a new challenge can have, at present the same ones everywhere. */
export const getChallengeTypes = (_region: ChallengeRegion): ChallengeType[] => [
  'GAMES_X_TIMES',
  'RECORD_PLAYS',
  'NEXT_H_INDEX',
  'REACH_SCORE',
  'RECORD_PLAYS_DAYS',
];
