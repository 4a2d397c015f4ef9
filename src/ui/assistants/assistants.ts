import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { ResSettings } from '#/res/res_settings';
import type { AppState } from '#/store/app_state';

/** An assistant outside of the application; the one without address knows the rules of some games. */
type Assistant = Readonly<{
  icon: IconName;
  title: TextKey;
  subtitle: TextKey;
  address: string | null;
}>;

const assistants: readonly Assistant[] = [
  { icon: 'menu_book', title: 'rules_ai', subtitle: 'rules_ai_msg', address: null },
  {
    icon: 'question_answer',
    title: 'ludorin_ai',
    subtitle: 'ludorin_ai_msg',
    address: ResSettings.assistant,
  },
  {
    icon: 'music_note',
    title: 'music_ai',
    subtitle: 'music_ai_msg',
    address: ResSettings.musicAssistant,
  },
  {
    icon: 'auto_stories',
    title: 'intro_ai',
    subtitle: 'intro_ai_msg',
    address: ResSettings.introAssistant,
  },
];

/** The assistants on offer; empty if the user has hidden everything with AI. */
export const getAssistants = ({ rules, preferences }: AppState): readonly Assistant[] =>
  rules.useAI && !preferences.noShowAIApps
    ? assistants.filter(({ address }) => (address === null ? rules.items.length > 0 : address))
    : [];
