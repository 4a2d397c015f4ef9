import type { App } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { SharedContent } from '#/platform/sharing';
import { green } from '#/res/hues';

/** Hands it to the phone's share sheet, and says where it is if there is none. */
export async function shareContent(app: App, content: SharedContent): Promise<void> {
  const { platform, snackBars, texts } = app;
  const result = await platform.sharing.share(content);
  if (result === 'DOWNLOADED' || result === 'COPIED') showSnackbar(app, whereItIs(texts, content));
  if (result !== 'TAP_NEEDED') return;
  // Browsers share only just after a tap: what took long to get ready needs another one.
  snackBars.show({
    text: texts.text('ready_to_share'),
    color: green[500],
    action: { label: texts.text('share'), run: () => void shareContent(app, content) },
    milliseconds: 10_000,
  });
}

/** Without a share sheet, files are saved and the text is copied. */
function whereItIs(texts: BoardGamesLocalizations, { files = [], text }: SharedContent): string {
  const saved =
    files.length > 1
      ? texts.replaceText('images_downloaded', '%%COUNT%%', files.length)
      : texts.text('image_downloaded');
  if (!text) return saved;
  const copied = texts.text('text_copied');
  return files.length > 0 ? `${saved}. ${copied}` : copied;
}
