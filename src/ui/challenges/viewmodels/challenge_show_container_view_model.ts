/*
 * Joins the stored state of one challenge to its page: counts and the gone flag are derived from
 * the store, which readChallengePage fills. Editing reads the challenge again before it builds the
 * form, while deleting goes straight to the repository.
 */
import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import type { ChallengeState } from '#/models/challenge_state';
import type { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import type { AppState } from '#/store/app_state';
import { CurrentChallengeState } from '#/store/current_challenge';
import { readChallengePage } from '#/ui/challenges/viewmodels/challenge_page_load';
import { openGame } from '#/ui/game_show/open_game';
import { openPlay } from '#/ui/plays_show/open_play';

/** The page of one challenge. */
export const ChallengeShowContainerViewModel = {
  // One filter with nothing left is enough for isGone. The values are tested for truth, so even
  // the string '0' counts as gone.
  select: ({ currentChallenge, preferences }: AppState) => ({
    ...currentChallenge,
    countPlays: CurrentChallengeState.getCountPlays(currentChallenge),
    totalPlays: CurrentChallengeState.getTotalPlays(currentChallenge),
    /** Nothing counts any more, until the user chooses what else the challenge is limited to. */
    isGone: Object.values(CurrentChallengeState.getGone(currentChallenge)).some(Boolean),
    test: preferences.test,
  }),

  reads: [readChallengePage],

  operations: (app: App) => ({
    openGame: (game: GameState) => openGame(app, game),
    openPlay: (play: PlayState) => openPlay(app, play),

    /** The form starts with what is stored now, also right after another edit. */
    async edit(): Promise<void> {
      // Taken before the read, because the user may leave the page while it is awaited.
      const isWanted = stillHere(app);
      await readChallengePage(app);
      const form = CurrentChallengeState.toChallengesNewState(
        app.store.getState().currentChallenge,
      );
      // No form can be built from a challenge that is not loaded, and then nothing opens.
      if (form && isWanted()) void app.navigator.push('/new-challenge', form);
    },

    async deleteChallenge({ id }: ChallengeState): Promise<void> {
      await app.repository.challengesService.deleteChallengeById(id);
    },
  }),
};

export type ChallengeShowModel = ReturnType<typeof ChallengeShowContainerViewModel.select> &
  ReturnType<typeof ChallengeShowContainerViewModel.operations>;
