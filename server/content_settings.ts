import { statSync } from 'node:fs';

/** Content that the owner of the server offers. Everything is off unless it is set. */
export type ContentSettings = Readonly<{
  /** Holds the files that README.md describes. */
  folder: string | null;
  /** Web addresses that tell the country of `{ip}`, tried in turn. They may hold keys. */
  countryServices: readonly string[];
  /** A web address that passes `{text}` on to the owner. It may hold a key. */
  alert: string | null;
}>;

export const ContentSettings = {
  read({ CONTENT_FOLDER, COUNTRY_SERVICES, ALERT_ADDRESS }: NodeJS.ProcessEnv): ContentSettings {
    if (CONTENT_FOLDER && !statSync(CONTENT_FOLDER, { throwIfNoEntry: false })?.isDirectory()) {
      throw new Error(`CONTENT_FOLDER: there is no folder "${CONTENT_FOLDER}"`);
    }
    const services = COUNTRY_SERVICES?.split(/\s+/).filter(Boolean) ?? [];
    return {
      folder: CONTENT_FOLDER || null,
      countryServices: services.map(each => template('COUNTRY_SERVICES', each, '{ip}')),
      alert: ALERT_ADDRESS ? template('ALERT_ADDRESS', ALERT_ADDRESS, '{text}') : null,
    };
  },
};

/** The message does not repeat the address, whose key would then stand in the log. */
function template(name: string, address: string, place: string): string {
  if (!/^https?:/.test(address) || !URL.canParse(address) || !address.includes(place)) {
    throw new Error(`${name} must hold web addresses with "${place}" in them`);
  }
  return address;
}
