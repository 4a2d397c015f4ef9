import { version } from '../../package.json';

/** What is known of the running application. */
export type AppInfo = Readonly<{ version: string }>;

export const browserAppInfo: AppInfo = { version };

export const memoryAppInfo: AppInfo = { version: '1.0.0' };
