import { useCallback } from 'react';
import { useApp } from '#/app/app';
import { openGameByBGGId } from '#/ui/game_show/open_game';
import { useOpening } from '#/ui/widgets/frames/use_opening';

/** Opens games by their BGG id, for lists of games that the log may not know. */
export function useOpenBGGGame() {
  const app = useApp();
  return useOpening(useCallback((bggId: number) => openGameByBGGId(app, bggId), [app]));
}
