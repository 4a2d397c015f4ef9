/*
 * Turns a template for a local challenge into its texts and into the state that a new challenge
 * starts from. The lower-case code leads to the texts, while a table gives each template its
 * challenge type. That type in turn decides which goals are filled in beside the user's choices.
 */
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';

/** The template as rows and usage events name it. Its texts are found by it, too. */
export const code = (template: TemplateLocalChallenge) =>
  template.toLowerCase() as Lowercase<TemplateLocalChallenge>;

export const name = (texts: BoardGamesLocalizations, template: TemplateLocalChallenge): string =>
  texts.text(code(template));

export const description = (
  texts: BoardGamesLocalizations,
  template: TemplateLocalChallenge,
): string => texts.text(`${code(template)}_msg`);

/**
 * Being a full Record, this table does not compile until a new template has its type here.
 */
const types: Readonly<Record<TemplateLocalChallenge, ChallengeType>> = {
  LONE_RANGER: 'RECORD_PLAYS',
  SHELF_OF_SHAME: 'GAMES_X_TIMES',
  PLAY_ALL_GAMES_IN_YOUR_COLLECTION: 'GAMES_X_TIMES',
  PLAY_ONE_GAME_EVERY_DAY_DURING_MONTH: 'RECORD_PLAYS_DAYS',
  PLAY_WITH_BBF: 'RECORD_PLAYS',
  SEVEN_PLAYS: 'RECORD_PLAYS_DAYS',
  HARD_AS_ROCK: 'RECORD_PLAYS',
  BY_MECHANIC: 'GAMES_X_TIMES',
};

/** The user's choices for a template. Each template uses some of them. */
export type TemplateChoices = Readonly<{
  games: readonly StoredGame[];
  periodStart: string | null;
  periodEnd: string | null;
  /**
   * Used for PLAY_WITH_BBF alone; null leaves the list of players empty.
   */
  player: PlayerState | null;
  mechanic: string | null;
}>;

export function newChallengeState(
  template: TemplateLocalChallenge,
  { games, periodStart, periodEnd, player, mechanic }: TemplateChoices,
): ChallengesNewState {
  const type = types[template];
  // Goals hang on the type, not on the template. Four chosen games under GAMES_X_TIMES ask for 4
  // games with 1 play each; RECORD_PLAYS asks for 10 plays.
  const goals: Partial<Record<ChallengeType, Partial<ChallengesNewState>>> = {
    RECORD_PLAYS: { playsChallengeCount: 10 },
    GAMES_X_TIMES: { gamesChallengeCount: games.length, playsChallengeCount: 1 },
  };
  // RECORD_PLAYS_DAYS has no entry in `goals`, and spreading undefined adds nothing, so its state
  // gets no counts from here.
  return ChallengesNewState.startChallenge('LOCAL', type, {
    templateLocalChallenge: template,
    mechanic,
    gamesSelected: games,
    periodStart,
    periodEnd,
    numberOfPlayersSelected: template === 'LONE_RANGER' ? [1] : [],
    playersSelected: template === 'PLAY_WITH_BBF' && player ? [player] : [],
    ...goals[type],
  });
}
