import { getStringDB, now } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengeState, countChosenDays } from '#/models/challenge_state';
import type {
  ChallengeRegion,
  ChallengeType,
  TemplateFriendsChallenge,
  TemplateLocalChallenge,
} from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import type { ChallengeRepository } from '#/models/repository/challenge_repository';
import { joinIds } from '#/models/stored_values';

/** Filters of which everything has been deleted, as they are stored: nothing passes them any more. */
export type GoneFilters = Readonly<
  Record<'gamesFilter' | 'playersLocalIds' | 'locationsLocalIds', string | null>
>;

/** The form of a new challenge, or of one that is being edited. */
export type ChallengesNewState = Readonly<{
  /** null for a new challenge. */
  id: number | null;
  /** Until the user has given one, the challenge is named after its goal. */
  name: string;
  isAddingChallenge: boolean;
  challengeRegion: ChallengeRegion;
  challengeType: ChallengeType;
  templateLocalChallenge: TemplateLocalChallenge | null;
  templateFriendsChallenge: TemplateFriendsChallenge | null;
  /** Only its games are stored, so the name of the challenge tells it. */
  mechanic: string | null;
  gamesChallengeCount: number | null;
  playsChallengeCount: number | null;
  reachHIndex: number | null;
  reachScore: number | null;
  periodStart: string | null;
  periodEnd: string | null;
  gamesSelected: readonly StoredGame[];
  playersSelected: readonly PlayerState[];
  /** BGG usernames. */
  playersBGGSelected: readonly string[];
  numberOfPlayersSelected: readonly number[];
  locationsSelected: readonly LocationState[];
  /** Filters whose game, player or place was deleted. They hold until the user chooses others or none. */
  gone: GoneFilters;
  /** How many others can take part in a public challenge, 0 for any number. */
  limitUserPublic: number;
  /** The weekdays that count, Monday first. */
  recordPlaysDays: readonly boolean[];
}>;

type StartValues = Pick<
  ChallengesNewState,
  | 'gamesChallengeCount'
  | 'gamesSelected'
  | 'mechanic'
  | 'numberOfPlayersSelected'
  | 'periodEnd'
  | 'periodStart'
  | 'playersSelected'
  | 'playsChallengeCount'
  | 'reachHIndex'
  | 'reachScore'
  | 'templateFriendsChallenge'
  | 'templateLocalChallenge'
>;

export const ChallengesNewState = {
  init: (): ChallengesNewState => ({
    id: null,
    name: '',
    isAddingChallenge: false,
    challengeRegion: 'LOCAL',
    challengeType: 'GAMES_X_TIMES',
    templateLocalChallenge: null,
    templateFriendsChallenge: null,
    mechanic: null,
    gamesChallengeCount: null,
    playsChallengeCount: null,
    reachHIndex: null,
    reachScore: null,
    periodStart: null,
    periodEnd: null,
    gamesSelected: [],
    playersSelected: [],
    playersBGGSelected: [],
    numberOfPlayersSelected: [],
    locationsSelected: [],
    gone: { gamesFilter: null, playersLocalIds: null, locationsLocalIds: null },
    limitUserPublic: 50,
    recordPlaysDays: Array(7).fill(true),
  }),

  startChallenge: (
    challengeRegion: ChallengeRegion,
    challengeType: ChallengeType,
    values: Partial<StartValues> = {},
  ): ChallengesNewState => ({
    ...ChallengesNewState.init(),
    challengeRegion,
    challengeType,
    ...values,
  }),

  /** Whether it can be stored: it has a period and asks for something that can be reached. */
  isComplete(form: ChallengesNewState): boolean {
    if (form.periodStart === null || form.periodEnd === null) return false;
    if (form.challengeRegion === 'FRIENDS' && form.playersBGGSelected.length === 0) return false;
    if (ChallengesNewState.lacksGames(form) || !ChallengesNewState.hasFittingGames(form))
      return false;
    return ChallengesNewState.hasGoal(form) && !ChallengesNewState.lacksDays(form);
  },

  /** Whether the numbers that the type of the challenge needs are there. */
  hasGoal(form: ChallengesNewState): boolean {
    const isNumber = (value: number | null) => value !== null && value >= 1;
    switch (form.challengeType) {
      case 'GAMES_X_TIMES':
        return isNumber(form.gamesChallengeCount) && isNumber(form.playsChallengeCount);
      case 'RECORD_PLAYS':
        return isNumber(form.playsChallengeCount);
      case 'NEXT_H_INDEX':
        return isNumber(form.reachHIndex);
      case 'REACH_SCORE':
        return isNumber(form.reachScore);
      default:
        return true;
    }
  },

  /** Whether all the games that a challenge asks for are chosen, or none. */
  hasFittingGames(form: ChallengesNewState): boolean {
    const { length } = form.gamesSelected;
    const max = ChallengesNewState.getMaxGames(form);
    return max === 0 || length === max || (length === 0 && form.challengeType !== 'REACH_SCORE');
  },

  /**
   * The template is about certain games, but has found none. Without games, the challenge would count all of
   * them.
   */
  lacksGames: ({ id, templateLocalChallenge, challengeType, gamesSelected }: ChallengesNewState) =>
    id === null &&
    templateLocalChallenge !== null &&
    (challengeType === 'GAMES_X_TIMES' || templateLocalChallenge === 'HARD_AS_ROCK') &&
    gamesSelected.length === 0,

  /** Whether none of the chosen weekdays lies in the period. */
  lacksDays: (form: ChallengesNewState): boolean =>
    form.challengeType === 'RECORD_PLAYS_DAYS' &&
    form.periodStart !== null &&
    form.periodEnd !== null &&
    countChosenDays(form, form.periodStart, form.periodEnd) === 0,

  /** How many games can be chosen, 0 for any number. */
  getMaxGames({ challengeType, gamesChallengeCount }: ChallengesNewState): number {
    if (challengeType === 'REACH_SCORE') return 1;
    return challengeType === 'GAMES_X_TIMES' ? (gamesChallengeCount ?? 0) : 0;
  },

  /** A new row. `createdBy` is the BGG user name, if any. */
  toRepository: (form: ChallengesNewState, createdBy: string | null): ChallengeRepository => ({
    id: null,
    createdBy: createdBy ?? '',
    createdDate: now(),
    excludeGames: null,
    hardcoreChallenge: null,
    autoFill: null,
    autoFillNewToMe: null,
    severId: null,
    finished: null,
    ...toColumns(form),
  }),

  /** The changes of the row that an edit makes. Columns that the form does not show stay as they are. */
  getChanges(before: ChallengesNewState, form: ChallengesNewState): Partial<ChallengeRepository> {
    const old: Partial<ChallengeRepository> = toColumns(before);
    return Object.fromEntries(
      Object.entries(toColumns(form)).filter(
        ([column, value]) => old[column as keyof ChallengeRepository] !== value,
      ),
    );
  },

  /** The goal of the form in one line. The user does not choose the h-index, so it is not named. */
  subTitle: (texts: BoardGamesLocalizations, form: ChallengesNewState): string =>
    form.challengeType === 'NEXT_H_INDEX'
      ? texts.text('next_h_index')
      : ChallengeState.subTitle(texts, form),
};

function toColumns(form: ChallengesNewState) {
  if (form.periodStart === null || form.periodEnd === null) {
    throw new Error('A challenge needs a period');
  }
  const gameIds = form.gamesSelected.map(game =>
    form.challengeRegion === 'LOCAL' ? game.id : game.bggId,
  );
  return {
    name: form.name,
    region: code(form.challengeRegion),
    challengeType: code(form.challengeType),
    periodStart: getStringDB(form.periodStart),
    periodEnd: getStringDB(form.periodEnd),
    gamesChallengeCount: form.gamesChallengeCount,
    playsChallengeCount: form.playsChallengeCount,
    gamesFilter: form.gone.gamesFilter ?? gameIds.filter(id => id !== null).join(','),
    playersCount: form.numberOfPlayersSelected.join(','),
    playersLocalIds: form.gone.playersLocalIds ?? joinIds(form.playersSelected),
    playersBggUsernames: form.playersBGGSelected.join(','),
    locationsLocalIds: form.gone.locationsLocalIds ?? joinIds(form.locationsSelected),
    limitUserPublic: form.challengeRegion === 'PUBLIC' ? form.limitUserPublic : null,
    reachHIndex: form.reachHIndex,
    reachScore: form.reachScore,
    recordPlaysDays: form.recordPlaysDays.map(Number).join(','),
    templateLocalChallenge: form.templateLocalChallenge && code(form.templateLocalChallenge),
    templateFriendsChallenge: form.templateFriendsChallenge && code(form.templateFriendsChallenge),
  };
}

/** Rows name the members of enumerations in lower case. */
const code = (member: string): string => member.toLowerCase();
