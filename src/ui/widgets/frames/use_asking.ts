import { useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LogsModule } from '#/platform/logs_module';

/** Gives a message if the content could not be loaded, else null. */
export type Load = () => Promise<TextKey | null>;

/**
 * Loads content as soon as it is wanted. What failed is tried again when the connection is back, or the user is: they
 * may have left to see to the connection.
 */
export function useAsking(isWanted: boolean, load: Load | undefined) {
  const { platform } = useApp();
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
  useEffect(() => {
    if (isWanted) void start();
  }, [isWanted]);
  const hasFailed = problem !== null;
  useEffect(
    () => (hasFailed ? platform.page.onReturn(() => void start()) : undefined),
    [hasFailed, platform],
  );
  return { problem, isAsking, wasAsked, ask };
}
