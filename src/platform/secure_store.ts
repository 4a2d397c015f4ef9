import { createStore, del, get, set, update } from 'idb-keyval';
import { LogsModule } from '#/platform/logs_module';

/** Passwords. An entry that does not exist reads as the empty text, and writing that removes it. */
export type SecureStore = Readonly<{
  read(name: string): Promise<string>;
  write(name: string, secret: string): Promise<void>;
}>;

type Sealed = Readonly<{ iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer }>;

const KEY = 'key';
const entry = (name: string) => `secret:${name}`;

/**
 * The key never leaves the browser's key storage, so that a copy of the profile's data or an
 * export shows no password. Scripts of this very page could still use it: the content security
 * policy has to keep foreign ones out.
 */
export const browserSecureStore: SecureStore = {
  async read(name) {
    try {
      const [sealed, key] = await Promise.all([
        get<Sealed>(entry(name), store()),
        get<CryptoKey>(KEY, store()),
      ]);
      if (!sealed || !key) return '';
      const plain = await crypto.subtle.decrypt(
        { name: 'AES-GCM', iv: sealed.iv },
        key,
        sealed.data,
      );
      return new TextDecoder().decode(plain);
    } catch (error) {
      // The user can type the password again, but an error here would keep the application from starting.
      LogsModule.logErrorToDataBase(error);
      return '';
    }
  },

  async write(name, secret) {
    if (secret === '') return del(entry(name), store());
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const text = new TextEncoder().encode(secret);
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await ownKey(), text);
    await set(entry(name), { iv, data } satisfies Sealed, store());
  },
};

let opened: ReturnType<typeof createStore> | null = null;

function store() {
  opened ??= createStore('secrets', 'entries');
  return opened;
}

async function ownKey(): Promise<CryptoKey> {
  const known = await get<CryptoKey>(KEY, store());
  if (known) return known;
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Two first writes at once must end up with the same key.
  let key = fresh;
  await update<CryptoKey>(
    KEY,
    other => {
      key = other ?? fresh;
      return key;
    },
    store(),
  );
  return key;
}

export class MemorySecureStore implements SecureStore {
  readonly secrets = new Map<string, string>();

  async read(name: string): Promise<string> {
    return this.secrets.get(name) ?? '';
  }

  async write(name: string, secret: string): Promise<void> {
    if (secret === '') this.secrets.delete(name);
    else this.secrets.set(name, secret);
  }
}
