import { useApp } from '#/app/app';
import { now } from '#/extensions/date_time';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlaysNewState } from '#/store/new_play';
import { Button } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';
import { openNewPlay } from '#/ui/widgets/plays/open_new_play';

type Props = {
  message: TextKey;
  /** null where all are shown already: then it is time to play. */
  onShowAll: (() => unknown) | null;
  openedFrom?: PlaysNewState['openedFrom'] | undefined;
};

/** Says why there are no plays to show, and leads to some. */
export function NoPlays({ message, onShowAll, openedFrom }: Props) {
  const app = useApp();
  const { texts } = app;
  return (
    <Message message={texts.text(message)}>
      {onShowAll ? (
        <Button variant="outlined" onClick={onShowAll}>
          {texts.text('show_all_plays')}
        </Button>
      ) : (
        <Button variant="contained" onClick={() => openNewPlay(app, now(), openedFrom)}>
          {texts.text('create_play')}
        </Button>
      )}
    </Message>
  );
}
