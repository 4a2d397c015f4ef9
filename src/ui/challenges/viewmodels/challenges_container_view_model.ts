/*
 * Sorts the loaded challenges into one group per status and pairs each group with its switch for
 * being shown. The filters table ties a status to both its flag in the store and the action that
 * sets it, so select and toggle use the same entry.
 */
import type { App } from '#/app/app';
import { groupBy } from '#/extensions/list';
import { updateChallenges } from '#/lists/challenges';
import { updateMe } from '#/lists/players';
import { ChallengeState } from '#/models/challenge_state';
import type { ChallengeStatus } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import {
  LoadCompletedChallengesAction,
  LoadFailedChallengesAction,
  LoadInProgressChallengesAction,
  LoadPendingChallengesAction,
} from '#/store/challenges';

/** In the order in which the section lists them. */
const filters = {
  RUNNING: ['inProgress', LoadInProgressChallengesAction],
  PENDING: ['pending', LoadPendingChallengesAction],
  COMPLETED: ['completed', LoadCompletedChallengesAction],
  FAILED: ['failed', LoadFailedChallengesAction],
} as const satisfies Record<ChallengeStatus, unknown>;

/**
 * String keys keep the order in which they were written, so the table above also sets the order of
 * the groups.
 */
const statuses = Object.keys(filters) as ChallengeStatus[];

/** All challenges of one status, and whether the user wants to see them. */
export type ChallengesOfStatus = Readonly<{
  status: ChallengeStatus;
  challenges: readonly ChallengeState[];
  isShown: boolean;
}>;

export const ChallengesContainerViewModel = {
  select({ challenges, me }: AppState) {
    // Until the challenges are loaded, groups is as empty as this value. Once they are, a status
    // without challenges still gets a group, with an empty list.
    const all = challenges.challenges;
    const byStatus = groupBy(all ?? [], challenge => ChallengeState.getStatus(challenge));
    return {
      me,
      groups:
        all &&
        statuses.map(
          (status): ChallengesOfStatus => ({
            status,
            challenges: byStatus.get(status) ?? [],
            isShown: challenges[filters[status][0]],
          }),
        ),
    };
  },

  reads: [updateMe, updateChallenges],

  operations: ({ store, repository }: App) => ({
    toggle({ status, isShown }: ChallengesOfStatus): void {
      // The group carries the flag it was drawn with: toggling RUNNING while isShown is true
      // dispatches LoadInProgressChallengesAction(false).
      const [, show] = filters[status];
      store.dispatch(show(!isShown));
    },

    selectMePlayer: ({ id }: PlayerState) => repository.playersService.setMe(id),
  }),
};
