import type { App } from '#/app/app';
import { idle } from '#/app/when_idle';
import type { PlayState } from '#/models/play_state';
import { readManyPlays } from '#/modules/read_plays';
import { LogsModule } from '#/platform/logs_module';

type List = Readonly<{
  shown: () => readonly PlayState[];
  show: (plays: readonly PlayState[]) => void;
}>;

/** More than a screen shows, and few enough to be there before the page is drawn. */
const FIRST = 50;

/** An empty list gets the newest plays, and the page is ready, while the others are still on their way. */
export async function showPlays(
  { repository }: App,
  ids: readonly number[],
  isWanted: () => boolean,
  { shown, show }: List,
): Promise<void> {
  const plays: PlayState[] = [];
  const read = async (part: readonly number[]) => {
    for await (const more of readManyPlays(repository, part)) {
      if (!isWanted()) return;
      plays.push(...more);
    }
    show([...plays]);
  };
  if (shown().length > 0 || ids.length <= FIRST) return read(ids);
  await read(ids.slice(0, FIRST));
  // A new list that arrives while the page is being drawn starts the drawing again.
  void idle()
    .then(() => read(ids.slice(FIRST)))
    .catch(LogsModule.logErrorToDataBase);
}
