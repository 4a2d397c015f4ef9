import type { Middleware } from 'redux';
import { LogsModule } from '#/platform/logs_module';
import type { Platform } from '#/platform/platform';
import { fromJson, isSavedAlike, toJson } from '#/store/app_document';
import { AppState } from '#/store/app_state';
import { LastHome } from '#/store/last_home';

const stateKey = 'app';
const homeKey = 'home';
/** In milliseconds. Saving the home page takes a moment, which must not delay the answer to a tap. */
const homePause = 1000;
/** The key under which an unreadable state is kept for analysis. */
const unreadableKey = 'app.unreadable';
const passwordName = 'bggPassword';

/** Keeps the saved part of the state on the device, and the BGG password apart from it, encrypted. */
export class Persistor {
  readonly #device: Pick<Platform, 'keyValueStore' | 'secureStore'>;
  /** The one that is stored; null when the last try to store one failed. */
  #password: string | null = '';
  #timer: ReturnType<typeof setTimeout> | null = null;
  #homeTimer: ReturnType<typeof setTimeout> | undefined;
  #state: AppState | null = null;
  /** The one whose settings are stored. */
  #saved: AppState | null = null;
  /** The one whose home page is stored. */
  #seen: AppState | null = null;
  #stopped = false;

  constructor(device: Pick<Platform, 'keyValueStore' | 'secureStore'>) {
    this.#device = device;
  }

  /** The saved state, or a fresh one. The user always gets to the application. */
  async load(): Promise<AppState> {
    const { state, bggPassword } = await this.#read();
    this.#password = await this.#readPassword();
    const password = bggPassword ?? this.#password;
    if (bggPassword !== null) {
      await this.#savePassword(bggPassword).catch(LogsModule.logErrorToDataBase);
    }
    const home = await this.#readHome(state);
    const start = AppState.withPassword({ ...state, ...home }, password);
    this.#seen = start;
    // Older versions kept the password here: it must not lie around until something changes.
    if (bggPassword !== null) await this.#tryToWrite(stateKey, toJson(start));
    return start;
  }

  /**
   * Saves once the actions of one moment have all been handled, however many they are. The latest
   * state is written even if the page is closed in between: see `flush`.
   */
  readonly middleware: Middleware<object, AppState> = api => next => action => {
    const result = next(action);
    this.#state = api.getState();
    this.#timer ??= setTimeout(() => this.#saveSettings());
    return result;
  };

  /** Writes at once what is still to be saved. */
  flush(): void {
    this.#saveSettings();
    this.#saveHome();
  }

  /** Another tab has the application now: from here on its state is the one that counts. */
  stop(): void {
    this.#stopped = true;
  }

  async #read(): Promise<{ state: AppState; bggPassword: string | null }> {
    const fresh = { state: AppState.init(), bggPassword: null };
    let json: string | null;
    try {
      json = await this.#device.keyValueStore.read(stateKey);
    } catch (error) {
      // The text may be fine and readable next time, so it stays.
      LogsModule.logErrorTo(error, 'On load: the storage could not be read');
      return fresh;
    }
    if (json === null) return fresh;
    try {
      return fromJson(json);
    } catch (error) {
      LogsModule.logErrorTo(error, 'On load: the saved state could not be read');
      // In this order: on a full device, the shorter one makes room for the other.
      await this.#tryToWrite(stateKey, toJson(fresh.state));
      await this.#tryToWrite(unreadableKey, withoutPassword(json));
      return fresh;
    }
  }

  /** The start goes on without it. */
  async #tryToWrite(key: string, text: string): Promise<void> {
    await this.#device.keyValueStore.write(key, text).catch(LogsModule.logErrorToDataBase);
  }

  async #readHome(state: AppState): Promise<Partial<AppState> | null> {
    const { dashboard, preferences } = state;
    // At the very first start there is no log to wait for.
    if (preferences.installedDate === null) return { dashboard: { ...dashboard, loading: false } };
    const json = await this.#device.keyValueStore.read(homeKey).catch(() => null);
    return json === null ? null : LastHome.fromJson(json);
  }

  #saveSettings(): void {
    if (this.#timer === null) return;
    clearTimeout(this.#timer);
    this.#timer = null;
    if (!this.#state || this.#stopped) return;
    if (!this.#saved || !isSavedAlike(this.#state, this.#saved)) {
      this.#device.keyValueStore.writeNow(stateKey, toJson(this.#state));
      this.#saved = this.#state;
    }
    const password = this.#state.collectionBGG.password ?? '';
    if (password !== this.#password) {
      this.#savePassword(password).catch(LogsModule.logErrorToDataBase);
    }
    clearTimeout(this.#homeTimer);
    this.#homeTimer = setTimeout(() => this.#saveHome(), homePause);
  }

  #saveHome(): void {
    clearTimeout(this.#homeTimer);
    const state = this.#state;
    if (!state || this.#stopped) return;
    const isSeen = (['dashboard', 'me'] as const).every(key => state[key] === this.#seen?.[key]);
    if (isSeen) return;
    this.#seen = state;
    try {
      this.#device.keyValueStore.writeNow(homeKey, LastHome.toJson(state));
    } catch (error) {
      // The device is full. The next start can do without a saved home page, and the settings need the room
      // that the old one takes.
      LogsModule.logErrorToDataBase(error);
      this.#device.keyValueStore.remove(homeKey).catch(LogsModule.logErrorToDataBase);
    }
  }

  async #readPassword(): Promise<string> {
    try {
      return await this.#device.secureStore.read(passwordName);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      return '';
    }
  }

  async #savePassword(password: string): Promise<void> {
    this.#password = password;
    try {
      await this.#device.secureStore.write(passwordName, password);
    } catch (error) {
      this.#password = null;
      throw error;
    }
  }
}

/** The text is no proper JSON, so the value is cut out up to its closing quote or the end. */
const withoutPassword = (json: string): string =>
  json.replace(/("bggPassword"\s*:\s*")(?:[^"\\]|\\.)*/g, '$1');
