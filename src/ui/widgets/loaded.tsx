import { Box, Button } from '@mui/material';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LogsModule } from '#/platform/logs_module';
import { Loading } from '#/ui/widgets/loading';
import { Message } from '#/ui/widgets/message';

type Props = {
  isLoaded: boolean;
  /**
   * Gets what is missing, and gives what there is to say when that was not possible, else null.
   * Without it something else gets it.
   */
  load?: (() => Promise<TextKey | null>) | undefined;
  children: ReactNode;
};

/** What has to come from somewhere first. It says why it cannot come, and tries again. */
export function Loaded({ isLoaded, load, children }: Props) {
  const texts = useTexts();
  const [problem, setProblem] = useState<TextKey | null>(null);
  const [tries, setTries] = useState(0);
  const start = useEffectEvent(async () => {
    setProblem(null);
    try {
      setProblem((await load?.()) ?? null);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      setProblem('error_message');
    }
  });
  useEffect(() => {
    if (!isLoaded) void start();
  }, [isLoaded, tries]);

  if (isLoaded) return children;
  return (
    <Box sx={{ minHeight: 240, display: 'grid' }}>
      {problem ? (
        <Message message={texts.text(problem)} picture="cloud_off">
          <Button variant="contained" onClick={() => setTries(tries + 1)}>
            {texts.text('try_again')}
          </Button>
        </Message>
      ) : (
        <Loading />
      )}
    </Box>
  );
}
