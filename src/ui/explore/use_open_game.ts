import { useCallback, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { openGameByBGGId } from '#/ui/game_show/open_game';

/** Opens games that may have to come from BGG first, one at a time: `opening` is its BGG id. */
export function useOpenGame() {
  const app = useApp();
  const [opening, setOpening] = useState<number | null>(null);
  const open = useCallback(
    async (bggId: number) => {
      setOpening(bggId);
      try {
        if (!(await openGameByBGGId(app, bggId))) {
          showSnackbar(app, app.texts.text('bgg_no_answer'), { error: true });
        }
      } finally {
        setOpening(null);
      }
    },
    [app],
  );
  return { opening, open };
}
