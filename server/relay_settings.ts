import type { CallLimits } from './limit_calls';
import type { PasswordLimits } from './limit_passwords';

/** The servers that the relay may call, and how often. Origins only: "https://host" without a path. */
export type RelaySettings = CallLimits &
  PasswordLimits &
  Readonly<{
    site: string;
    json: string;
    login: string;
    pictures: readonly string[];
    /** The application token that the XML API asks for. Without it, only that API is out of reach. */
    token: string | null;
    /** The name and version with which the relay introduces itself. */
    userAgent: string;
    /**
     * How long a service may be silent, and how long it may take to begin its answer, and again to complete it,
     * in milliseconds.
     */
    silence: number;
    deadline: number;
    /** The longest answer, unpacked. */
    maxBytes: number;
  }>;

export const RelaySettings = {
  init: (): RelaySettings => ({
    site: 'https://boardgamegeek.com',
    json: 'https://api.geekdo.com',
    login: 'https://boardgamegeek.com',
    pictures: ['https://cf.geekdo-images.com', 'https://cf.geekdo-static.com'],
    token: null,
    userAgent: 'Ludorin/1.0',
    silence: 8000,
    deadline: 30_000,
    maxBytes: 24 * 1024 * 1024,
    callsPerMinute: 1200,
    // Thirty phones of a club that start at one time share one address.
    callsAtOnce: 120,
    wrongForOne: 10,
    wrongForAll: 60,
  }),

  /** Unset and empty variables leave the default. */
  read(env: NodeJS.ProcessEnv): RelaySettings {
    const defaults = RelaySettings.init();
    const one = (name: string, value: string) => (env[name] ? origin(name, env[name]) : value);
    return {
      ...defaults,
      site: one('BGG_SITE', defaults.site),
      json: one('BGG_JSON_API', defaults.json),
      login: one('BGG_LOGIN', defaults.login),
      pictures: env.BGG_PICTURES
        ? env.BGG_PICTURES.split(',').map(each => origin('BGG_PICTURES', each.trim()))
        : defaults.pictures,
      token: env.BGG_API_TOKEN ? word('BGG_API_TOKEN', env.BGG_API_TOKEN.trim()) : null,
    };
  },
};

/** The message does not repeat the text, which is a secret. */
function word(name: string, text: string): string | null {
  if (/[^\x21-\x7e]/.test(text))
    throw new Error(`${name} must not have blanks or line breaks in it`);
  return text || null;
}

/** Passwords travel to these addresses, so only this very computer may be called without TLS. */
function origin(name: string, text: string): string {
  const url = URL.canParse(text) ? new URL(text) : null;
  const isHere = url !== null && ['127.0.0.1', 'localhost', '[::1]'].includes(url.hostname);
  const isSafe = url?.protocol === 'https:' || (url?.protocol === 'http:' && isHere);
  if (!isSafe || `${url.origin}/` !== url.href) {
    throw new Error(`${name} must look like "https://host", not "${text}"`);
  }
  return url.origin;
}
