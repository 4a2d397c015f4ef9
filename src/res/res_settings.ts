/**
 * What whoever runs the application decides when it is built. An empty address hides the button
 * that leads to it.
 */
export const ResSettings = {
  privacyPolicy: import.meta.env.VITE_PRIVACY_POLICY ?? '',
  /** Tells how to support the application. People who read Spanish or German may have their own. */
  support: {
    en: import.meta.env.VITE_SUPPORT_PAGE ?? '',
    es: import.meta.env.VITE_SUPPORT_PAGE_ES ?? '',
    de: import.meta.env.VITE_SUPPORT_PAGE_DE ?? '',
  } as Readonly<Record<string, string>>,
  /** Where people can write to. */
  contact: import.meta.env.VITE_CONTACT ?? '',
  /** Answers questions about board games. */
  assistant: import.meta.env.VITE_ASSISTANT ?? '',
  /** Finds music for a game. */
  musicAssistant: import.meta.env.VITE_MUSIC_ASSISTANT ?? '',
  /** Tells the story that leads into a game. */
  introAssistant: import.meta.env.VITE_INTRO_ASSISTANT ?? '',
};
