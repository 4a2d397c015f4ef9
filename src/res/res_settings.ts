/** Settings of the build. If an address is empty, the button that opens it is hidden. */
export const ResSettings = {
  privacyPolicy: import.meta.env.VITE_PRIVACY_POLICY ?? '',
  /** Tells how to support the application. People who read Spanish or German may have their own. */
  support: {
    en: import.meta.env.VITE_SUPPORT_PAGE ?? '',
    es: import.meta.env.VITE_SUPPORT_PAGE_ES ?? '',
    de: import.meta.env.VITE_SUPPORT_PAGE_DE ?? '',
  } as Readonly<Record<string, string>>,
  /** An e-mail address. */
  contact: import.meta.env.VITE_CONTACT ?? '',
  /** Answers questions about board games. */
  assistant: import.meta.env.VITE_ASSISTANT ?? '',
  /** Finds music for a game. */
  musicAssistant: import.meta.env.VITE_MUSIC_ASSISTANT ?? '',
  /** Tells the story that leads into a game. */
  introAssistant: import.meta.env.VITE_INTRO_ASSISTANT ?? '',
};
