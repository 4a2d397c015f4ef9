import { clsx } from 'clsx';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LogsModule } from '#/platform/logs_module';
import { Button } from '#/ui/widgets/elements/buttons';
import { Progress } from '#/ui/widgets/elements/progress';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/frames/loaded.module.css';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';

type Props = {
  isLoaded: boolean;
  /** The content is shown while it is loaded again. */
  isOld?: boolean;
  /**
   * Loads the content. Returns a message if that fails, else null. Leave it out if something else loads the
   * content.
   */
  load?: (() => Promise<TextKey | null>) | undefined;
  /** The message for an empty answer. */
  nothing?: string | false;
  /** Among other things on a page: nothing but the words. */
  small?: boolean;
  children: ReactNode;
};

/**
 * Content that has to be loaded first. If loading fails, it says why and offers to try again. If it can show
 * answers to different questions, give it a key.
 */
export function Loaded({
  isLoaded,
  isOld = false,
  load,
  nothing = false,
  small = false,
  children,
}: Props) {
  const texts = useTexts();
  const [problem, setProblem] = useState<TextKey | null>(null);
  const [isAsking, setAsking] = useState(false);
  const [wasAsked, setWasAsked] = useState(false);
  const ask = async () => {
    if (!load) return;
    setAsking(true);
    try {
      setProblem(await load());
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      setProblem('error_message');
    } finally {
      setAsking(false);
      setWasAsked(true);
    }
  };
  const start = useEffectEvent(ask);
  const isWanted = !isLoaded || isOld;
  useEffect(() => {
    if (isWanted) void start();
  }, [isWanted]);

  const tryAgain = (
    <Button variant={isLoaded || small ? 'text' : 'contained'} busy={isAsking} onClick={ask}>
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
    <div className={clsx(css.instead, small ? css.small : 'fillsPage')}>
      {(wasAsked || !isAsking) && (problem || isLoaded) ? (
        <Message
          message={problem ? texts.text(problem) : nothing || ''}
          {...(small ? { picture: null } : problem && { picture: 'cloud_off' })}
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
