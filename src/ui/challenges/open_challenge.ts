import type { App } from '#/app/app';
import type { ChallengeState } from '#/models/challenge_state';

/** Opens the page of a challenge that is shown somewhere. */
export const openChallenge = ({ navigator }: App, challenge: ChallengeState): void =>
  void navigator.push('/challenge', challenge);
