import { ContentSettings } from './content_settings';
import { RelaySettings } from './relay_settings';

/** Every setting comes from the environment; README.md lists them with their defaults. */
export type Settings = Readonly<{
  port: number;
  host: string;
  /** Files with the certificate and its key; with them the server speaks https. */
  tls: Readonly<{ cert: string; key: string }> | null;
  relay: RelaySettings;
  content: ContentSettings;
}>;

export function readSettings(env: NodeJS.ProcessEnv): Settings {
  const port = Number(env.PORT || 8080);
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new Error(`PORT must be a number from 0 to 65535, not "${env.PORT}"`);
  }
  const { TLS_CERT: cert, TLS_KEY: key } = env;
  if (Boolean(cert) !== Boolean(key)) {
    throw new Error('TLS_CERT and TLS_KEY go together: set both, or neither');
  }
  return {
    port,
    host: env.HOST || '127.0.0.1',
    tls: cert && key ? { cert, key } : null,
    relay: RelaySettings.read(env),
    content: ContentSettings.read(env),
  };
}
