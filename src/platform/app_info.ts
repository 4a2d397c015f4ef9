import { version } from '../../package.json';

/** Facts about the running application and its device. */
export type AppInfo = Readonly<{
  version: string;
  /** The languages that the device is set to, like "de-AT", the preferred one first. */
  languages: readonly string[];
}>;

export const browserAppInfo: AppInfo = {
  // Npm insists on a third number, which means nothing here.
  version: version.replace(/\.0$/, ''),
  // Read late: people change it while the application is open.
  get languages() {
    return navigator.languages;
  },
};

export const memoryAppInfo: AppInfo = { version: '1.0.0', languages: ['en-US'] };
