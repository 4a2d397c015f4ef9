import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { StoredGame } from '#/models/game_state';
import { createGame } from '#/modules/new_game';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { askForGame } from '#/ui/widgets/games/ask_for_game';
import {
  GameDialogViewModel,
  getOffered,
} from '#/ui/widgets/games/viewmodels/game_dialog_view_model';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';

type Options = {
  /** Games that the log lacks are looked for on BGG. */
  searchInBGG: boolean;
  /** Searched for from the start. */
  name?: string;
  /** The games that are ticked already. */
  selectedIds?: readonly number[];
  /** Called with a game that has just been stored: one of BGG, or one that the user created. */
  onAdded: (game: StoredGame) => void;
};

export type GameFinder = ReturnType<typeof useGameFinder>;

/** The search that all dialogs for choosing games share; `GameFinderSheet` draws it. */
export function useGameFinder({ searchInBGG, name = '', selectedIds = [], onAdded }: Options) {
  const app = useApp();
  const { games: all, searchBGG, addBGGGame, ...found } = useViewModel(GameDialogViewModel);
  const [controller] = useState(() => new SearchBGGController(name));
  const { searchController, typed, text } = useSearchText(controller);
  const [answer, setAnswer] = useState<{ text: string; error: TextKey | null }>();
  const [adding, setAdding] = useState<BoardGameRef | null>(null);
  const [kept, setKept] = useState(selectedIds);
  const games = useMemo(() => getOffered(all ?? [], kept), [all, kept]);

  async function search(asked: string): Promise<void> {
    if (!searchInBGG) return;
    setAnswer(undefined);
    const error = await searchBGG(asked);
    if (searchController.text === asked) setAnswer({ text: asked, error });
  }
  const start = useEffectEvent(async () => {
    // Drops the hits of another dialog.
    await searchBGG('');
    if (name) await search(name);
  });
  useEffect(() => void start(), []);

  // The callback must see changes that the user has made while the game was being stored.
  const added = useEffectEvent(onAdded);

  const [isCreating, create] = useBusy(async (name?: string) => {
    const game = await (name ? createGame(app, name) : askForGame(app, searchController.text));
    if (game) added(game);
  });

  return {
    ...found,
    games,
    loaded: all !== null,
    searchController,
    text,
    bggError: answer?.text === typed ? answer.error : null,
    isSearching: searchInBGG && typed.trim() !== '' && answer?.text !== typed,
    /** The game of BGG that is being stored. */
    adding,

    search,

    async add(hit: BoardGameRef) {
      if (adding) return;
      setAdding(hit);
      try {
        const game = await addBGGGame(hit);
        if (game) {
          setKept(now => [...now, game.id]);
          added(game);
        } else showSnackbar(app, app.texts.text('bgg_no_answer'), { error: true });
      } finally {
        setAdding(null);
      }
    },

    isAdding: adding !== null || isCreating,
    /** Asks for the name unless it is given. */
    create,
  };
}
