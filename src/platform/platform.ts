import { type Analytics, MemoryAnalytics, ServerAnalytics } from '#/platform/analytics';
import { type AppInfo, browserAppInfo, memoryAppInfo } from '#/platform/app_info';
import { type Assets, folderAssets, serverAssets } from '#/platform/assets';
import { browserClipboard, type Clipboard, MemoryClipboard } from '#/platform/clipboard';
import { browserCodeScanner, type CodeScanner, memoryCodeScanner } from '#/platform/code_scanner';
import { ConsentGate } from '#/platform/consent_gate';
import {
  type CrashReporter,
  MemoryCrashReporter,
  ServerCrashReporter,
} from '#/platform/crash_reporter';
import { browserFileStore, type FileStore, memoryFileStore } from '#/platform/file_store';
import { createHttpClient, type HttpClient } from '#/platform/http_client';
import {
  browserKeyValueStore,
  type KeyValueStore,
  MemoryKeyValueStore,
} from '#/platform/key_value_store';
import { browserLinks, type Links, MemoryLinks } from '#/platform/links';
import { browserMediaPicker, type MediaPicker, MemoryMediaPicker } from '#/platform/media_picker';
import { browserOrientation, memoryOrientation, type Orientation } from '#/platform/orientation';
import { browserPage, MemoryPage, type Page } from '#/platform/page';
import {
  browserPersistentStorage,
  memoryPersistentStorage,
  type PersistentStorage,
} from '#/platform/persistent_storage';
import { browserSecureStore, MemorySecureStore, type SecureStore } from '#/platform/secure_store';
import {
  browserServerContent,
  MemoryServerContent,
  type ServerContentSource,
} from '#/platform/server_content';
import { browserSharedMedia, MemorySharedMedia, type SharedMedia } from '#/platform/shared_media';
import { browserSharing, MemorySharing, type Sharing } from '#/platform/sharing';
import { BrowserSingleTab, memorySingleTab, type SingleTab } from '#/platform/single_tab';
import { BrowserWakeLock, MemoryWakeLock, type WakeLock } from '#/platform/wake_lock';

/** Everything that the phone or the browser gives us. Nothing else asks where it runs. */
export type Platform = Readonly<{
  keyValueStore: KeyValueStore;
  secureStore: SecureStore;
  fileStore: FileStore;
  persistentStorage: PersistentStorage;
  createHttpClient: () => HttpClient;
  serverContent: ServerContentSource;
  singleTab: SingleTab;
  page: Page;
  appInfo: AppInfo;
  assets: Assets;
  orientation: Orientation;
  wakeLock: WakeLock;
  sharing: Sharing;
  sharedMedia: SharedMedia;
  links: Links;
  clipboard: Clipboard;
  mediaPicker: MediaPicker;
  codeScanner: CodeScanner;
  /** Decides whether the next two services may send anything. */
  consentGate: ConsentGate;
  crashReporter: CrashReporter;
  analytics: Analytics;
}>;

export function browserPlatform(): Platform {
  const consentGate = new ConsentGate();
  return {
    keyValueStore: browserKeyValueStore,
    secureStore: browserSecureStore,
    fileStore: browserFileStore(),
    persistentStorage: browserPersistentStorage,
    createHttpClient: () => createHttpClient(),
    serverContent: browserServerContent,
    singleTab: new BrowserSingleTab(),
    page: browserPage,
    appInfo: browserAppInfo,
    assets: serverAssets,
    orientation: browserOrientation,
    wakeLock: new BrowserWakeLock(),
    sharing: browserSharing,
    sharedMedia: browserSharedMedia,
    links: browserLinks,
    clipboard: browserClipboard,
    mediaPicker: browserMediaPicker,
    codeScanner: browserCodeScanner,
    consentGate,
    crashReporter: new ServerCrashReporter(consentGate),
    analytics: new ServerAnalytics(consentGate),
  };
}

/** A device that lives in memory, for tests: its parts also tell what was done with them. */
export function memoryPlatform() {
  return {
    keyValueStore: new MemoryKeyValueStore(),
    secureStore: new MemorySecureStore(),
    fileStore: memoryFileStore(),
    persistentStorage: memoryPersistentStorage,
    /** Reaches nothing; a test that needs an answer puts its own client here. */
    createHttpClient: (): HttpClient => createHttpClient(),
    serverContent: new MemoryServerContent(),
    singleTab: memorySingleTab,
    page: new MemoryPage(),
    appInfo: memoryAppInfo,
    assets: folderAssets,
    orientation: memoryOrientation,
    wakeLock: new MemoryWakeLock(),
    sharing: new MemorySharing(),
    sharedMedia: new MemorySharedMedia(),
    links: new MemoryLinks(),
    clipboard: new MemoryClipboard(),
    mediaPicker: new MemoryMediaPicker(),
    codeScanner: memoryCodeScanner,
    consentGate: new ConsentGate(),
    crashReporter: new MemoryCrashReporter(),
    analytics: new MemoryAnalytics(),
  } satisfies Platform;
}
