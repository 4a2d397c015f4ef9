/**
 * What whoever runs the application decides when it is built. An empty address hides the button
 * that leads to it.
 */
export const ResSettings = {
  privacyPolicy: import.meta.env.VITE_PRIVACY_POLICY ?? '',
  /** Answers questions about board games. */
  assistant: import.meta.env.VITE_ASSISTANT ?? '',
  /** Finds music for a game. */
  musicAssistant: import.meta.env.VITE_MUSIC_ASSISTANT ?? '',
  /** Tells the story that leads into a game. */
  introAssistant: import.meta.env.VITE_INTRO_ASSISTANT ?? '',
};
