/*
 * Turns environment variables into one checked `Settings` object, or throws an error that names
 * the variable at fault. `readSettings` checks the values meant for the build first, then reads
 * the port, the host, the TLS files and the settings of the two imported modules. The first fault
 * ends the reading, so several mistakes show up one after another. An expired certificate is only
 * reported on the console.
 */
import { createPrivateKey, X509Certificate } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { version } from '../package.json';
import { ContentSettings } from './content_settings';
import { RelaySettings } from './relay_settings';

/** Every setting comes from the environment; README.md lists them with their defaults. */
export type Settings = Readonly<{
  port: number;
  host: string;
  /** The certificate and its key; with them the server speaks https. */
  tls: Readonly<{ cert: Buffer; key: Buffer }> | null;
  relay: RelaySettings;
  content: ContentSettings;
}>;

export function readSettings(env: NodeJS.ProcessEnv): Settings {
  // The result of this check is not part of `Settings`; it can only throw.
  checkBuildSettings(env);
  return {
    port: readNumber(env, 'PORT', { usual: 8080, from: 0, to: 65535 }),
    host: env.HOST || '127.0.0.1',
    tls: readTls(env),
    relay: { ...RelaySettings.read(env), userAgent: `Ludorin/${version}` },
    content: ContentSettings.read(env),
  };
}

export function readNumber(
  env: NodeJS.ProcessEnv,
  name: string,
  { usual, from, to }: Readonly<{ usual: number; from: number; to: number }>,
): number {
  // Unset and empty both give `usual`. The text "0" is not empty, so it stays 0 and does not
  // become 8080.
  const number = Number(env[name] || usual);
  // "80.5" is no integer and "abc" becomes NaN, so both end in the error below, as does 65536 for
  // the port.
  if (Number.isInteger(number) && number >= from && number <= to) return number;
  throw new Error(`${name} must be a number from ${from} to ${to}, not "${env[name]}"`);
}

const pages = [
  'VITE_PRIVACY_POLICY',
  'VITE_SUPPORT_PAGE',
  'VITE_SUPPORT_PAGE_ES',
  'VITE_SUPPORT_PAGE_DE',
  'VITE_ASSISTANT',
  'VITE_MUSIC_ASSISTANT',
  'VITE_INTRO_ASSISTANT',
];

/** The build puts these into the application as they are. */
function checkBuildSettings({ VITE_CONTACT, ...env }: NodeJS.ProcessEnv): void {
  for (const name of pages) {
    const address = env[name];
    if (address && !(/^https?:/.test(address) && URL.canParse(address))) {
      throw new Error(`${name} must look like "https://host/page", not "${address}"`);
    }
  }
  // The colon is excluded so that "mailto:name@host" is refused, too.
  if (VITE_CONTACT && !/^[^\s:@]+@[^\s:@]+$/.test(VITE_CONTACT)) {
    throw new Error(`VITE_CONTACT must look like "name@host", not "${VITE_CONTACT}"`);
  }
}

function readTls({ TLS_CERT, TLS_KEY }: NodeJS.ProcessEnv): Settings['tls'] {
  if (!TLS_CERT && !TLS_KEY) return null;
  if (!TLS_CERT || !TLS_KEY) {
    throw new Error('TLS_CERT and TLS_KEY go together: set both, or neither');
  }
  // Both files are read before either is parsed, so a missing key file is reported ahead of a bad
  // certificate.
  const cert = readFile('TLS_CERT', TLS_CERT);
  const key = readFile('TLS_KEY', TLS_KEY);
  const certificate = parsed(() => new X509Certificate(cert));
  if (!certificate) throw new Error(`TLS_CERT: "${TLS_CERT}" holds no certificate (PEM)`);
  // `X509Certificate` accepts DER as well, so parsing alone does not prove that the file is PEM.
  if (!cert.includes('-----BEGIN')) {
    throw new Error(
      `TLS_CERT: "${TLS_CERT}" is in DER form, not PEM: openssl x509 -inform der -in "${TLS_CERT}" -out cert.pem`,
    );
  }
  const privateKey = parsed(() => createPrivateKey(key));
  if (!privateKey) throw new Error(`TLS_KEY: "${TLS_KEY}" holds no key without a password (PEM)`);
  if (!certificate.checkPrivateKey(privateKey)) {
    throw new Error(`TLS_KEY: "${TLS_KEY}" does not belong to the certificate in TLS_CERT`);
  }
  // The server starts all the same: the application on the phones works without it, too.
  if (new Date(certificate.validTo) < new Date()) {
    console.error(
      `TLS_CERT: "${TLS_CERT}" expired on ${certificate.validTo}, so phones refuse to connect`,
    );
  }
  // The bytes as they were read; the parsed objects served only for the checks.
  return { cert, key };
}

function readFile(name: string, path: string): Buffer {
  try {
    return readFileSync(path);
  } catch (error) {
    // Node's message contains the path but not the setting, so the name is put in front.
    throw new Error(`${name}: ${(error as Error).message}`);
  }
}

/** Null where it fails: the reasons that OpenSSL gives help nobody. */
function parsed<T>(parse: () => T): T | null {
  try {
    return parse();
  } catch {
    return null;
  }
}
