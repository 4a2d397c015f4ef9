/*
 * Runs a countdown in two steps: first the duration is set, then a ring starts and stops the time
 * by a tap. The countdown itself belongs to the view model; the screen keeps only which step is
 * shown. `Ring` asks `useLeft` for the remaining milliseconds and derives its text, arc and size
 * from them. `useLeft` redraws on a timer, but takes the time from the clock at each draw.
 */
import { clsx } from 'clsx';
import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { CountdownAppState } from '#/models/miniapps/countdown_app_state';
import css from '#/ui/mini_apps/countdown_screen.module.css';
import { TableScreen } from '#/ui/mini_apps/table_screen';
import { CountdownViewModel } from '#/ui/mini_apps/viewmodels/countdown_view_model';
import { Button, ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { NumbericKeyboardDialog } from '#/ui/widgets/inputs/numberic_keyboard_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Time for a turn. It is right also after the phone was locked, as only its end is kept. */
export function CountdownScreen() {
  const { navigator, texts } = useApp();
  // `leave` is handed to the frame as `onLeave`, so the view model hears of it when the screen is
  // left.
  const { countdown, setDuration, toggle, reset, leave } = useViewModel(CountdownViewModel);
  const { duration } = countdown;
  // A countdown that is running or paused when the screen opens skips the choice of the duration.
  // React uses this value for the first draw only, so a later reset stays at the ring.
  const [isReady, setReady] = useState(countdown.endsAt !== null || countdown.left !== null);

  const edit = async () => {
    const result = await navigator.push(NumbericKeyboardDialog, {
      defaultOperator: String(duration),
    });
    // A dialog closed without a result leaves the duration as it was.
    if (result) setDuration(result.value);
  };
  const seconds = texts.replaceText('count_seconds', '%%SECONDS%%', duration);

  return (
    <TableScreen title={texts.text('countdown_title')} onLeave={() => leave()}>
      <div className={css.page}>
        {isReady ? (
          <>
            <Typography variant="big" component="p">
              {seconds}
            </Typography>
            <Ring countdown={countdown} onTap={() => toggle()} />
            <IconButton
              color="inherit"
              aria-label={texts.text('restart')}
              onClick={reset}
              className={css.restart}
            >
              <Icon name="restart_alt" size={72} />
            </IconButton>
          </>
        ) : (
          <>
            <Typography variant="extrabig" component="h2">
              {texts.text('time')}
            </Typography>
            <Button
              color="inherit"
              aria-label={texts.withValue('edit', seconds)}
              endIcon={<Icon name="edit" />}
              onClick={edit}
              className={css.duration}
            >
              {seconds}
            </Button>
            <Button variant="contained" onClick={() => setReady(true)}>
              {texts.text('continue')}
            </Button>
          </>
        )}
      </div>
    </TableScreen>
  );
}

/** Draws again while the time runs. Only the phone's clock says how far it is. */
function useLeft(countdown: CountdownAppState): number | null {
  // The number itself is never read; changing it is what causes the next draw. A timer that fires
  // late therefore delays the picture but doesn't shift the time.
  const [, drawAgain] = useState(0);
  const left = CountdownAppState.getLeft(countdown, Date.now());
  // Turns false at zero even while `endsAt` is still set, so the timer ends with the countdown.
  const isRunning = countdown.endsAt !== null && left !== 0;
  // Depends on `isRunning` alone, so one interval lasts through all the redraws it causes. It is
  // cleared when the countdown pauses, runs out or leaves the screen.
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => drawAgain(count => count + 1), 100);
    return () => clearInterval(timer);
  }, [isRunning]);
  return left;
}

function Ring({ countdown, onTap }: { countdown: CountdownAppState; onTap: () => void }) {
  const { texts } = useApp();
  const left = useLeft(countdown);
  const isOver = left === 0;
  const isPaused = countdown.left !== null;
  // In milliseconds like `left`. The arc is a share of 100: with a duration of 30, 12000 left of
  // 30000 draws 40.
  const total = countdown.duration * 1000;
  // Rounded up, so 4200 ms reads 5 and the last millisecond still reads 1. Null means that the
  // countdown has not been started.
  const seconds = left === null ? null : Math.ceil(left / 1000);
  // Its length sets the size of the digits: up to three get the full 36, as 120 / 3 is 40, and
  // four get 30. The words before the start and at the end have a fixed size instead.
  const text =
    seconds === null
      ? texts.text('start')
      : isOver
        ? texts.text('process_completed')
        : String(seconds);
  return (
    <ButtonBase
      aria-label={isPaused ? `${text}, ${texts.text('paused')}` : text}
      onClick={onTap}
      className={clsx(css.clock, isOver && css.over)}
    >
      <svg aria-hidden viewBox="0 0 100 100" className={css.ring}>
        <circle cx={50} cy={50} r={47} />
        <circle
          cx={50}
          cy={50}
          r={47}
          pathLength={100}
          strokeDasharray={left === null ? 'none' : `${(left / total) * 100} 100`}
          className={css.left}
        />
      </svg>
      <span
        className={css.text}
        style={{ fontSize: seconds && !isOver ? `${Math.min(36, 120 / text.length)}cqw` : '13cqw' }}
      >
        {text}
      </span>
      {isOver && (
        <span role="alert" className="onlySaid">
          {text}
        </span>
      )}
      {isPaused && <span className={css.paused}>{texts.text('paused')}</span>}
    </ButtonBase>
  );
}
