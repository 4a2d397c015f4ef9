import { Button } from '@mui/material';
import { useApp } from '#/app/app';
import { openNewPlay } from '#/ui/plays_new/open_new_play';
import { Message } from '#/ui/widgets/message';

/** Says why the list is empty: nothing has been logged yet, or nothing fits what was asked for. */
export function NoPlays({ isLogEmpty, onShowAll }: { isLogEmpty: boolean; onShowAll: () => void }) {
  const app = useApp();
  const { texts } = app;
  return (
    <Message message={texts.text(isLogEmpty ? 'plays_empty' : 'no_plays_found')}>
      {isLogEmpty ? (
        <Button variant="contained" onClick={() => openNewPlay(app)}>
          {texts.text('create_play')}
        </Button>
      ) : (
        <Button variant="outlined" onClick={onShowAll}>
          {texts.text('show_all_plays')}
        </Button>
      )}
    </Message>
  );
}
