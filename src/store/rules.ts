import { createAction } from '@reduxjs/toolkit';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { GameState } from '#/models/game_state';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The games whose rules an assistant can be asked about. */
export type RulesChatListAIState = Readonly<{
  /** The assistant is on offer. Saved. */
  useAI: boolean;
  items: readonly RulesChatAIState[];
  /** Those that BGG knows; null until it was asked. */
  boardGames: readonly BoardGame[] | null;
}>;

export const RulesChatListAIState = {
  init: (): RulesChatListAIState => ({ useAI: true, items: [], boardGames: null }),

  /** Where the rules of the game, or of the one that it expands, can be asked about. */
  getChat({ useAI, items }: RulesChatListAIState, game: GameState): RulesChatAIState | null {
    if (!useAI || !GameState.hasBggId(game)) return null;
    const { bggId } = game;
    return items.find(chat => chat.bggId === bggId || chat.expansions.includes(bggId)) ?? null;
  },
};

export const LoadUserAIRulesAction = createAction<boolean>('LoadUserAIRulesAction');
export const LoadRulesAction = createAction<readonly RulesChatAIState[]>('LoadRulesAction');
export const LoadRuleGamesAction = createAction<readonly BoardGame[]>('LoadRuleGamesAction');

export const rulesStateReducer = sliceReducer(RulesChatListAIState.init, slice =>
  slice
    .set(LoadUserAIRulesAction, 'useAI')
    .set(LoadRulesAction, 'items')
    .set(LoadRuleGamesAction, 'boardGames'),
);
