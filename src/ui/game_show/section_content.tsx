import { Button } from '@mui/material';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '#/app/app';
import { EntryContext } from '#/app/entry';
import type { GameTabs } from '#/models/enumerations';
import { LogsModule } from '#/platform/logs_module';
import { type GameSectionProps, gameSections } from '#/ui/game_show/sections';
import type { Problem } from '#/ui/game_show/viewmodels/game_page_load';
import { Loading } from '#/ui/widgets/loading';
import { Message } from '#/ui/widgets/message';

/** One section. What comes from BGG shows when it is there, or says why it is not. */
export function SectionContent({ tab, ...props }: GameSectionProps & { tab: GameTabs }) {
  const texts = useTexts();
  const [problem, setProblem] = useState<Problem>(null);
  const section = gameSections[tab];
  const { model } = props;
  const load = useEffectEvent(async () => {
    setProblem(null);
    try {
      setProblem((await section?.load?.(model)) ?? null);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      setProblem('error_message');
    }
  });
  const [tries, setTries] = useState(0);
  // The page of another game, opened above this one, leaves nothing of it.
  const { onTop } = useContext(EntryContext);
  const isLoaded = section?.isLoaded?.(model) ?? true;
  const isMissing = onTop && !isLoaded;
  useEffect(() => {
    if (isMissing) void load();
  }, [isMissing, tries]);

  if (!section) return null;
  if (isLoaded) return <section.View {...props} />;
  if (!problem) return <Loading />;
  return (
    <Message message={texts.text(problem)} picture="cloud_off">
      <Button variant="contained" onClick={() => setTries(tries + 1)}>
        {texts.text('try_again')}
      </Button>
    </Message>
  );
}
