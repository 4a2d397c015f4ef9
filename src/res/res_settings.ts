/**
 * What whoever runs the application decides when it is built. An empty address hides the button
 * that leads to it.
 */
export const ResSettings = {
  privacyPolicy: import.meta.env.VITE_PRIVACY_POLICY ?? '',
};
