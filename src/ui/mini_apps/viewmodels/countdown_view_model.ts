import type { App } from '#/app/app';
import { CountdownAppState } from '#/models/miniapps/countdown_app_state';
import type { AppState } from '#/store/app_state';
import { LoadDurationCountDownAction, RunCountDownAction } from '#/store/mini_apps';

export const CountdownViewModel = {
  select: ({ miniApps }: AppState) => ({ countdown: miniApps.countDownMiniApp }),

  operations({ store }: App) {
    const run = (changes: Partial<Pick<CountdownAppState, 'endsAt' | 'left'>>) =>
      void store.dispatch(RunCountDownAction({ endsAt: null, left: null, ...changes }));
    return {
      setDuration(seconds: number): void {
        if (seconds > 0) store.dispatch(LoadDurationCountDownAction(seconds));
      },

      /** Starts, pauses or goes on; after the end it starts once more. */
      toggle(now = Date.now()): void {
        const { countDownMiniApp: countdown } = store.getState().miniApps;
        const left = CountdownAppState.getLeft(countdown, now);
        if (!left) run({ endsAt: now + countdown.duration * 1000 });
        else if (countdown.endsAt === null) run({ endsAt: now + left });
        else run({ left });
      },

      reset: () => run({}),

      /** Resets a countdown that has ended. A running one goes on without its page. */
      leave(now = Date.now()): void {
        if (CountdownAppState.getLeft(store.getState().miniApps.countDownMiniApp, now) === 0)
          run({});
      },
    };
  },
};
