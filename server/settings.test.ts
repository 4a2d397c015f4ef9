/*
 * Runs `readSettings` against real certificate and key files in a temporary folder, and against
 * malformed addresses and a token with a line break. The files are written while the module loads,
 * because the tables of `test.each` need their paths before any test runs. The faulty cases expect
 * an error that names the setting to correct.
 */
import { generateKeyPairSync, X509Certificate } from 'node:crypto';
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { readSettings } from './settings';

const folder = mkdtempSync(join(tmpdir(), 'tls-'));
/**
 * Wraps the text in PEM markers and returns the path, since the settings hold paths and not
 * contents.
 */
const file = (name: string, kind: string, text: string) => {
  const path = join(folder, name);
  writeFileSync(path, `-----BEGIN ${kind}-----\n${text}\n-----END ${kind}-----\n`);
  return path;
};

/**
 * Named like the setting, so that `{ TLS_CERT, TLS_KEY }` is already an environment.
 */
const TLS_CERT = file(
  'cert.pem',
  'CERTIFICATE',
  `MIIBcDCCARWgAwIBAgIUEBu2IRdQHpHLsI/qPSFyg175K20wCgYIKoZIzj0EAwIw
DDEKMAgGA1UEAwwBYTAgFw0yNjEyMjYyMjMzNDJaGA8yMTI2MTIwMjIyMzM0Mlow
DDEKMAgGA1UEAwwBYTBZMBMGByqGSM49AgEGCCqGSM49AwEHA0IABGNZETEJc7Fx
Kt9TSiGyFPp/e7o1YLpnaRjprA5vtl/UEHEA07YQkQQDGs5qjjz/lQNic6svJeg8
dUvDQRGQbJSjUzBRMB0GA1UdDgQWBBSG4XnxEZXwSqLrcaVfuCfLwa6x3DAfBgNV
HSMEGDAWgBSG4XnxEZXwSqLrcaVfuCfLwa6x3DAPBgNVHRMBAf8EBTADAQH/MAoG
CCqGSM49BAMCA0kAMEYCIQCEMXsdqkfZJUCGI4MHLxjxmoHJV85ukyjt+2gP0o+U
lwIhAMLXcDL6yJjQ7wD7S8O8mqr7rXLdYlKFykjpt3wLlk/b`,
);
const TLS_KEY = file(
  'key.pem',
  'PRIVATE KEY',
  `MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQgszDlOTZSuZ6rdfxA
iuumzwNnOF8eBJIR8dIoTilFZJ6hRANCAARjWRExCXOxcSrfU0ohshT6f3u6NWC6
Z2kY6awOb7Zf1BBxANO2EJEEAxrOao48/5UDYnOrLyXoPHVLw0ERkGyU`,
);
/**
 * `X509Certificate` reads this form too, so the case passes parsing and fails only at the search
 * for "-----BEGIN".
 */
const der = join(folder, 'cert.der');
writeFileSync(der, new X509Certificate(readFileSync(TLS_CERT)).raw);
const otherKey = join(folder, 'other.pem');
/**
 * A valid key that parses, so only the comparison with the certificate can refuse it.
 */
const { privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
writeFileSync(otherKey, privateKey.export({ type: 'pkcs8', format: 'pem' }));

test('a certificate and its key make the server speak https', () => {
  expect(readSettings({}).tls).toBeNull();
  expect(readSettings({ TLS_CERT, TLS_KEY }).tls?.cert).toEqual(readFileSync(TLS_CERT));
});

test.each([
  ['no key', { TLS_CERT }, 'TLS_CERT and TLS_KEY go together'],
  ['a file that is not there', { TLS_CERT: '/nowhere.pem', TLS_KEY }, /^TLS_CERT: .*nowhere/],
  ['the key in place of the certificate', { TLS_CERT: TLS_KEY, TLS_KEY }, /^TLS_CERT: .*key\.pem/],
  ['a certificate in DER form', { TLS_CERT: der, TLS_KEY }, /^TLS_CERT: .*cert\.der.* DER/],
  ['the certificate in place of the key', { TLS_CERT, TLS_KEY: TLS_CERT }, /^TLS_KEY: .*cert\.pem/],
  ['the key of another certificate', { TLS_CERT, TLS_KEY: otherKey }, /^TLS_KEY: .*other\.pem/],
])('%s is called by its setting', (_, env, message) => {
  expect(() => readSettings(env)).toThrow(message);
});

test('an expired certificate is named, and the server starts', () => {
  const told = vi.spyOn(console, 'error').mockReturnValue();
  readSettings({ TLS_CERT, TLS_KEY });
  expect(told).not.toHaveBeenCalled();
  vi.setSystemTime('2127-01-01');
  expect(readSettings({ TLS_CERT, TLS_KEY }).tls).not.toBeNull();
  // Once over both readings: the first, under the real clock, stayed silent.
  expect(told).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^TLS_CERT: .*cert\.pem/));
  vi.useRealTimers();
});

test.each([
  [{ VITE_PRIVACY_POLICY: 'example.org/privacy' }, 'VITE_PRIVACY_POLICY must look like'],
  [{ VITE_CONTACT: 'https://example.org' }, 'VITE_CONTACT must look like'],
  [{ BGG_API_TOKEN: 'secret\nsecret' }, 'BGG_API_TOKEN must not have'],
])('refuses to start with %o', (env, message) => {
  expect(() => readSettings(env)).toThrow(message);
  // Passes when the message lacks this word; the line above has proved that there is an error. A
  // token must not reach the log through it.
  expect(() => readSettings(env)).not.toThrow('secret');
});
