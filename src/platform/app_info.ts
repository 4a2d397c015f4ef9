import { version } from '../../package.json';

/** Facts about the running application and its device. */
export type AppInfo = Readonly<{
  version: string;
  /** The languages that the device is set to, like "de-AT", the preferred one first. */
  languages: readonly string[];
}>;

export const browserAppInfo: AppInfo = {
  // Npm insists on a third number, which we do not use.
  version: version.replace(/\.0$/, ''),
  // Read at each call, as the languages can change while the application is open.
  get languages() {
    return navigator.languages;
  },
};

export const memoryAppInfo: AppInfo = { version: '1.0.0', languages: ['en-US'] };
