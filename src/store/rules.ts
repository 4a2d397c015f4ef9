import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { GameState } from '#/models/game_state';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { defineSlice } from '#/store/define_slice';

/** The games whose rules an assistant can be asked about. */
export type RulesChatListAIState = Readonly<{
  /** The assistant is on offer. Saved. */
  useAI: boolean;
  items: readonly RulesChatAIState[];
  /** BGG's entries for the games with a chat; null until BGG was asked. */
  boardGames: readonly BoardGame[] | null;
}>;

export const RulesChatListAIState = {
  init: (): RulesChatListAIState => ({ useAI: true, items: [], boardGames: null }),

  /** Finds the chat about the rules of a game, or of the game that it expands. */
  getChat({ useAI, items }: RulesChatListAIState, game: GameState): RulesChatAIState | null {
    if (!useAI || !GameState.hasBggId(game)) return null;
    const { bggId } = game;
    return items.find(chat => chat.bggId === bggId || chat.expansions.includes(bggId)) ?? null;
  },
};

const slice = defineSlice(RulesChatListAIState.init);

export const LoadUserAIRulesAction = slice.set('LoadUserAIRulesAction', 'useAI');
export const LoadRulesAction = slice.set('LoadRulesAction', 'items');
export const LoadRuleGamesAction = slice.set('LoadRuleGamesAction', 'boardGames');

export const rulesStateReducer = slice.reducer;
