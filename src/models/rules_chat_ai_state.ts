import * as v from 'valibot';
import type { RulesChatAIRepository } from '#/models/repository/rules_chat_ai_repository';
import { LogsModule } from '#/platform/logs_module';

/** A chat that answers questions about the rules of a game. */
export type RulesChatAIState = Readonly<{
  id: number | null;
  bggId: number;
  /** BGG ids of expansions whose rules are covered too. */
  expansions: readonly number[];
  chat: readonly RulesChatURLState[];
}>;

type RulesChatURLState = Readonly<{
  lang: string;
  url: string;
  description: string;
}>;

const text = v.nullish(v.string(), '');
const storedChat = v.object({
  chat: v.array(v.object({ lang: text, url: text, description: text })),
});

export const RulesChatAIState = {
  fromRepository({ id, bggId, expansions, chatJson }: RulesChatAIRepository): RulesChatAIState {
    return { id, bggId, expansions, chat: readChat(chatJson) };
  },

  /** The stored form of the links. */
  toMap: ({ bggId, chat }: RulesChatAIState) => ({
    bggId,
    chat: chat.map(({ lang, url }) => ({ lang, url })),
  }),
};

function readChat(json: string): readonly RulesChatURLState[] {
  try {
    return v.parse(storedChat, JSON.parse(json)).chat;
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    return [];
  }
}
