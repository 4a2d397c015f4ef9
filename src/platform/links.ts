import { ExpectedError } from '#/platform/logs_module';

type Email = Readonly<{ to: string; subject: string; body: string }>;

/** Opens what lies outside the application. */
export type Links = Readonly<{
  /**
   * Opens a web page or a mail address outside the application. Any other address raises an error:
   * addresses also come from the board-game service, from offers and from scanned codes.
   */
  open(address: string): void;
}>;

export const canOpen = (address: string): boolean =>
  URL.canParse(address) && ['http:', 'https:', 'mailto:'].includes(new URL(address).protocol);

function checkLink(address: string): URL {
  if (canOpen(address)) return new URL(address);
  throw new ExpectedError(`Such addresses are not opened: ${address}`);
}

export function emailLink({ to, subject, body }: Email): string {
  const encode = encodeURIComponent;
  return `mailto:${encode(to)}?subject=${encode(subject)}&body=${encode(body)}`;
}

export const browserLinks: Links = {
  open(address) {
    const url = checkLink(address);
    // A mail program opens beside the page: a new tab would stay behind empty.
    if (url.protocol === 'mailto:') location.assign(url.href);
    else window.open(url.href, '_blank', 'noopener,noreferrer');
  },
};

export class MemoryLinks implements Links {
  readonly opened: string[] = [];

  open(address: string): void {
    this.opened.push(checkLink(address).href);
  }
}
