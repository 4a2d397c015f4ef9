import { clsx } from 'clsx';
import { type ReactNode, useEffect, useState } from 'react';
import { useTexts } from '#/app/app';
import { Button } from '#/ui/widgets/elements/buttons';
import { Progress } from '#/ui/widgets/elements/progress';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/frames/loaded.module.css';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { type Load, useAsking } from '#/ui/widgets/frames/use_asking';

type Props = {
  isLoaded: boolean;
  /** The content is shown while it is loaded again. */
  isOld?: boolean;
  /** Leave it out if something else loads the content. */
  load?: Load | undefined;
  /** The message for an empty answer. */
  nothing?: string | false;
  children: ReactNode;
};

/**
 * Content that has to be loaded first. If loading fails, it says why and offers to try again. If it can show
 * answers to different questions, give it a key.
 */
export function Loaded({ isLoaded, isOld = false, load, nothing = false, children }: Props) {
  const texts = useTexts();
  const { problem, isAsking, wasAsked, ask } = useAsking(!isLoaded || isOld, load);

  const tryAgain = (
    <Button variant={isLoaded ? 'text' : 'contained'} busy={isAsking} onClick={ask}>
      {texts.text('try_again')}
    </Button>
  );
  if (isLoaded && !nothing) {
    return (
      <>
        {isAsking && (
          <div className={css.progress}>
            <Progress label={texts.text('loading')} />
          </div>
        )}
        {problem && (
          <div className={css.problem}>
            <Typography variant="small" role="status">
              {texts.text(problem)}
            </Typography>
            {tryAgain}
          </div>
        )}
        {children}
      </>
    );
  }
  return (
    <div className={clsx(css.instead, 'fillsPage')}>
      {(wasAsked || !isAsking) && (problem || isLoaded) ? (
        <Message
          message={problem ? texts.text(problem) : nothing || ''}
          {...(problem && { picture: 'cloud_off' })}
        >
          {tryAgain}
        </Message>
      ) : (
        <Waiting isAsking={isAsking} />
      )}
    </div>
  );
}

const PATIENCE = 5000;

/** After a while, the user is told whose answer is missing. */
function Waiting({ isAsking }: { isAsking: boolean }) {
  const texts = useTexts();
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return <Loading {...(isAsking && isLate && { text: texts.text('bgg_takes_time') })} />;
}
