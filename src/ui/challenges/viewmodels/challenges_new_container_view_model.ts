/*
 * Runs the form on which a challenge is made or edited. Each input dispatches one action to the
 * store, and save reads the result from there, settles the name and adds or updates the challenge.
 * The form as it was when the operations were made is kept as before, so they must be made once
 * the form is in the store and ahead of its first change. Saving compares with it to tell a typed
 * name from a made one.
 */
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { withPeriodDay } from '#/extensions/date_time';
import * as templates from '#/extensions/template_local_challenge';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import { sendNewChallenge, sendNewChallengeTemplate } from '#/modules/analytics';
import { ChallengeModule } from '#/modules/challenge_module';
import { LogsModule } from '#/platform/logs_module';
import type { AppState } from '#/store/app_state';
import {
  AddingNewChallengeAction,
  GamesCountNewChallengeAction,
  LimitUserPublicNewChallengeAction,
  NameNewChallengeAction,
  NumberOfPlayersNewChallengeAction,
  PeriodNewChallengeAction,
  PlaysCountNewChallengeAction,
  ReachScoreNewChallengeAction,
  RecordPlaysDaysNewChallengeAction,
  SelectedGamesNewChallengeAction,
  SelectedLocationsNewChallengeAction,
  SelectedPlayersBGGNewChallengeAction,
  SelectedPlayersNewChallengeAction,
} from '#/store/new_challenge';

/** The name of a challenge that the user has not named. */
export function getUsualName(texts: BoardGamesLocalizations, form: ChallengesNewState): string {
  const { templateLocalChallenge: template, playersSelected, gamesSelected, mechanic } = form;
  // Of a stored challenge, the mechanic is not known any more.
  if (!template || (template === 'BY_MECHANIC' && !mechanic)) {
    // The goal itself serves as the name, such as 'Log 12 plays'.
    return ChallengesNewState.subTitle(texts, form);
  }
  // The names tell challenges of one kind apart: there may be one with each friend.
  const chosen = [...playersSelected, ...(template === 'SEVEN_PLAYS' ? gamesSelected : [])];
  // Games are named for SEVEN_PLAYS only, as in 'Seven days, one game · Harbour'. A missing
  // mechanic is filtered out, so no separator is left at the end.
  return [templates.name(texts, template), ...chosen.map(({ name }) => name), mechanic]
    .filter(Boolean)
    .join(' · ');
}

/** The form of a challenge: a new one, one from a template, or one that is being edited. */
export const ChallengesNewContainerViewModel = {
  select: ({ newChallenge }: AppState) => ({ form: newChallenge }),

  operations(app: App) {
    const { store, texts, platform } = app;
    const form = () => store.getState().newChallenge;
    // A snapshot, not a view: later actions replace the form in the store and leave this one as it
    // was.
    const before = form();

    return {
      before,
      onName: (name: string) => store.dispatch(NameNewChallengeAction(name)),
      onGamesCount: (count: number) => store.dispatch(GamesCountNewChallengeAction(count)),
      onPlaysCount: (count: number) => store.dispatch(PlaysCountNewChallengeAction(count)),
      onReachScore: (score: number) => store.dispatch(ReachScoreNewChallengeAction(score)),

      onPeriodDay(which: 'first' | 'last', day: string): void {
        const period = [form().periodStart, form().periodEnd] as const;
        // Both days are taken from the result, not just the one that was picked.
        const [periodStart, periodEnd] = withPeriodDay(period, which, day);
        store.dispatch(PeriodNewChallengeAction({ periodStart, periodEnd }));
      },

      onGames: (games: readonly StoredGame[]) =>
        store.dispatch(SelectedGamesNewChallengeAction(games)),
      onPlayers: (players: readonly PlayerState[]) =>
        store.dispatch(SelectedPlayersNewChallengeAction(players)),
      onBggPlayers: (names: readonly string[]) =>
        store.dispatch(SelectedPlayersBGGNewChallengeAction(names)),
      onNumberOfPlayers: (numbers: readonly number[]) =>
        store.dispatch(NumberOfPlayersNewChallengeAction(numbers)),
      onLocations: (locations: readonly LocationState[]) =>
        store.dispatch(SelectedLocationsNewChallengeAction(locations)),
      onLimit: (limit: number) => store.dispatch(LimitUserPublicNewChallengeAction(limit)),

      /** The last day stays: without any there would be nothing to do. Monday is 0. */
      onWeekday(day: number): void {
        // Flips the tapped day and copies the others. With only Sunday chosen, a tap on 6 gives
        // seven times false, and nothing is dispatched.
        const days = form().recordPlaysDays.map((isChosen, index) => isChosen !== (index === day));
        if (days.includes(true)) store.dispatch(RecordPlaysDaysNewChallengeAction(days));
      },

      /** null when it could not be saved. */
      save: oneAtATime(async (): Promise<true | null> => {
        // Raised before any work and lowered in finally, so a failed save leaves the form usable.
        store.dispatch(AddingNewChallengeAction(true));
        try {
          const current = form();
          // A name that the challenge had from its old goal follows the new one.
          const isOwn =
            current.name !== before.name || current.name !== getUsualName(texts, before);
          // If before was called 'Log 12 plays' with a goal of 12 and the goal is now 20, the name
          // is not the user's own and is made anew. A name of nothing but spaces is trimmed to an
          // empty string and gets the usual one too.
          const name = (isOwn && current.name.trim()) || getUsualName(texts, current);
          const named = { ...current, name };
          // Only a challenge that is not stored yet has no id. The event follows the add, so a
          // failed one is not reported, and edits send none.
          if (current.id === null) {
            await ChallengeModule.add(app, named);
            sendEvent(platform.analytics, named);
          } else {
            // Gets both states, so that a filter the user left alone can stay as stored even when
            // its games or players are deleted.
            await ChallengeModule.update(app, current.id, before, named);
          }
          return true;
        } catch (error) {
          // The error ends here: callers learn of it by null and need no catch.
          LogsModule.logErrorToDataBase(error);
          return null;
        } finally {
          store.dispatch(AddingNewChallengeAction(false));
        }
      }),
    };
  },
};

export type ChallengesNewModel = ReturnType<typeof ChallengesNewContainerViewModel.select> &
  ReturnType<typeof ChallengesNewContainerViewModel.operations>;

/**
 * Sends one event for each new challenge: by template if it has one, otherwise by region and type.
 */
function sendEvent(
  analytics: App['platform']['analytics'],
  { templateLocalChallenge, challengeRegion, challengeType }: ChallengesNewState,
): void {
  if (templateLocalChallenge) sendNewChallengeTemplate(analytics, templateLocalChallenge, null);
  else sendNewChallenge(analytics, challengeRegion, challengeType);
}
