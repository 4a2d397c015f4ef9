import { browserClipboard } from '#/platform/clipboard';

export type SharedContent = Readonly<{
  text?: string;
  /** Mail programs use it as the subject. */
  title?: string;
  files?: readonly File[];
}>;

/**
 * Without a suitable share sheet, files are downloaded and texts copied instead. TAP_NEEDED: browsers open
 * the share sheet only right after a tap, and composing the files took too long. Nothing was shared yet:
 * offer a button that shares them.
 */
type ShareResult = 'SHARED' | 'CANCELLED' | 'DOWNLOADED' | 'COPIED' | 'TAP_NEEDED';

export type Sharing = Readonly<{
  share(content: SharedContent): Promise<ShareResult>;
  /** Saves a file where the user finds it outside the application. */
  download(file: File): void;
}>;

export const browserSharing: Sharing = {
  async share({ text, title, files = [] }) {
    const data: ShareData = { text, title, ...(files.length > 0 && { files: [...files] }) };
    if (navigator.canShare?.(data)) {
      if (navigator.userActivation?.isActive === false) return 'TAP_NEEDED';
      try {
        await navigator.share(data);
        return 'SHARED';
      } catch (error) {
        if (error instanceof DOMException && error.name === 'AbortError') return 'CANCELLED';
        // Some kinds of files, archives for one, are refused only now.
      }
    }
    if (text) await browserClipboard.copy(text);
    if (files.length === 0) return 'COPIED';
    files.forEach(browserSharing.download);
    return 'DOWNLOADED';
  },

  download(file) {
    const link = document.createElement('a');
    link.href = URL.createObjectURL(file);
    link.download = file.name;
    link.click();
    // The browser reads the file after the click; no event tells when it is done.
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  },
};

export class MemorySharing implements Sharing {
  readonly shared: SharedContent[] = [];
  readonly downloaded: File[] = [];

  async share(content: SharedContent): Promise<ShareResult> {
    this.shared.push(content);
    return 'SHARED';
  }

  download(file: File): void {
    this.downloaded.push(file);
  }
}
