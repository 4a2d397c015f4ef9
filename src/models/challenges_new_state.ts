import { getStringDB, now } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengeState } from '#/models/challenge_state';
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

/** The form of a new challenge, or of one that is being edited. */
export type ChallengesNewState = Readonly<{
  /** null for a new challenge. */
  id: number | null;
  name: string;
  isAddingChallenge: boolean;
  challengeRegion: ChallengeRegion;
  challengeType: ChallengeType;
  templateLocalChallenge: TemplateLocalChallenge | null;
  templateFriendsChallenge: TemplateFriendsChallenge | null;
  gamesChallengeCount: number | null;
  playsChallengeCount: number | null;
  reachHIndex: number | null;
  reachScore: number | null;
  periodStart: string | null;
  periodEnd: string | null;
  gamesSelected: readonly StoredGame[];
  playersSelected: readonly PlayerState[];
  /** BGG user names. */
  playersBGGSelected: readonly string[];
  numberOfPlayersSelected: readonly number[];
  locationsSelected: readonly LocationState[];
  limitUserPublic: number;
  /** The weekdays that count, Monday first. */
  recordPlaysDays: readonly boolean[];
}>;

type StartValues = Pick<
  ChallengesNewState,
  | 'gamesChallengeCount'
  | 'gamesSelected'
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

  /** The form can be stored once it has a period. `createdBy` is the BGG user name, if any. */
  toRepository(form: ChallengesNewState, createdBy: string | null): ChallengeRepository {
    if (form.periodStart === null || form.periodEnd === null) {
      throw new Error('A challenge needs a period');
    }
    const gameIds = form.gamesSelected.map(game =>
      form.challengeRegion === 'LOCAL' ? game.id : game.bggId,
    );
    return {
      id: form.id,
      name: form.name,
      region: code(form.challengeRegion),
      challengeType: code(form.challengeType),
      createdBy: createdBy ?? '',
      createdDate: now(),
      periodStart: getStringDB(form.periodStart),
      periodEnd: getStringDB(form.periodEnd),
      gamesChallengeCount: form.gamesChallengeCount,
      playsChallengeCount: form.playsChallengeCount,
      gamesFilter: gameIds.filter(id => id !== null).join(','),
      playersCount: form.numberOfPlayersSelected.join(','),
      playersLocalIds: form.playersSelected.map(player => player.id).join(','),
      playersBggUsernames: form.playersBGGSelected.join(','),
      locationsLocalIds: form.locationsSelected.map(location => location.id).join(','),
      reachHIndex: form.reachHIndex,
      reachScore: form.reachScore,
      recordPlaysDays: form.recordPlaysDays.map(Number).join(','),
      templateLocalChallenge: form.templateLocalChallenge && code(form.templateLocalChallenge),
      templateFriendsChallenge:
        form.templateFriendsChallenge && code(form.templateFriendsChallenge),
      excludeGames: null,
      hardcoreChallenge: null,
      autoFill: null,
      autoFillNewToMe: null,
      limitUserPublic: null,
      severId: null,
      finished: null,
    };
  },

  /** The goal of the form in one line. The user does not choose the h-index, so it is not named. */
  subTitle: (texts: BoardGamesLocalizations, form: ChallengesNewState): string =>
    form.challengeType === 'NEXT_H_INDEX'
      ? texts.text('next_h_index')
      : ChallengeState.subTitle(texts, form),
};

/** Rows name the members of enumerations in lower case. */
const code = (member: string): string => member.toLowerCase();
