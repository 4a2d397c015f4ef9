import { expect, type Page, test } from './test';
import { logFirstPlay, tap, toSection } from './user';

async function choosePhoto(page: Page, opener: string, content: Buffer) {
  await page.getByRole('button', { name: opener, exact: true }).first().tap();
  const chooser = page.waitForEvent('filechooser');
  await tap(page.getByRole('dialog'), 'Photo gallery');
  await (await chooser).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: content });
}

const filesOf = (page: Page) =>
  page.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const names: string[] = [];
    const folder = await root.getDirectoryHandle('files', { create: true });
    for await (const name of folder.keys()) names.push(name);
    return names;
  });

/** Held upright, a camera notes in the file that the photo is to be turned, beside place and time. */
const fromCamera = (photo: Buffer) => {
  const turned = 'ffe10022457869660000 4d4d002a00000008 0001 011200030000000100060000 00000000';
  const notes = Buffer.from(turned.replaceAll(' ', ''), 'hex');
  return Buffer.concat([photo.subarray(0, 2), notes, photo.subarray(2)]);
};

test('a photo that cannot be shown is refused, and others lose the notes of the camera and go with their play', async ({
  page,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await choosePhoto(page, 'Add photo', Buffer.from('no picture'));
  await expect(page.getByText(/^This image is damaged/)).toBeVisible();
  expect(await filesOf(page)).toEqual([]);

  await choosePhoto(page, 'Add photo', fromCamera(await page.screenshot({ type: 'jpeg' })));
  await expect.poll(() => filesOf(page)).toEqual([expect.stringMatching(/^play_1_\d+\.jpg$/)]);
  const stored = await page.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const folder = await root.getDirectoryHandle('files');
    const [[, file]] = (await Array.fromAsync(folder.entries())) as [
      [string, FileSystemFileHandle],
    ];
    const photo = await file.getFile();
    const { width, height } = await createImageBitmap(photo, { imageOrientation: 'none' });
    return { hasNotes: (await photo.text()).includes('Exif'), width, height };
  });
  expect(stored).toEqual({ hasNotes: false, width: 844, height: 390 });
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  await tap(page.getByRole('dialog'), 'Delete');
  await expect.poll(() => filesOf(page)).toEqual([]);
});

type Photos = readonly { name: string; buffer: Buffer }[];

async function shareIntoApplication(page: Page, photos: Photos) {
  // Only a page that was opened with a service worker hands its requests to it.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  // The application first goes back to the start of its history, which would stop the photos on their way.
  await page.waitForFunction(() => !history.state?.depth);
  await sendPhotos(page, photos);
}

/** Acts as the share sheet of a phone. */
async function sendPhotos(page: Page, photos: Photos) {
  await page.evaluate(() => {
    const form = document.createElement('form');
    form.method = 'POST';
    form.action = '/share-target';
    form.enctype = 'multipart/form-data';
    form.innerHTML = '<input type="file" name="photos" multiple>';
    document.body.append(form);
  });
  const files = photos.map(photo => ({ ...photo, mimeType: 'image/jpeg' }));
  await page.locator('input[name=photos]').setInputFiles(files);
  await page.evaluate(() => document.forms[0]?.submit());
}

test('photos from the phone’s gallery land on a play together', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  const photo = await page.screenshot({ type: 'jpeg' });
  await shareIntoApplication(page, [
    { name: 'Tisch 1.jpg', buffer: photo },
    { name: 'обед.jpg', buffer: Buffer.from('no picture') },
    { name: 'score.jpg', buffer: photo },
    { name: 'by mistake.jpg', buffer: photo },
  ]);
  await expect(page.getByRole('img', { name: 'Tisch 1.jpg' })).toBeVisible();
  await tap(page, 'Delete: by mistake.jpg');
  await tap(page.getByRole('dialog'), 'Delete');
  await expect(page.getByRole('region', { name: 'by mistake.jpg' })).toHaveCount(0);
  await page.reload();
  await expect(page.getByText('Can’t be shown here: обед.jpg')).toBeVisible();
  await expect(page.getByRole('region', { name: 'by mistake.jpg' })).toHaveCount(0);
  await tap(page, 'Add to a play');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^Backgammon/ })
    .tap();

  await expect(page.getByRole('alert').getByText('Can’t be shown here: обед.jpg')).toBeVisible();
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Photo \d/ })).toHaveCount(2);
  await expect.poll(() => page.evaluate(() => caches.has('shared-media'))).toBe(false);
});

test('a foreign page cannot keep anybody from their log', async ({ page, baseURL }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await page.evaluate(() => navigator.serviceWorker.ready);
  // Each level draws the one before three times.
  const levels = Array.from(
    { length: 30 },
    (_, i) => `<g id="g${i + 1}">${`<use href="#g${i}"/>`.repeat(3)}</g>`,
  );
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="99" height="99"><path id="g0" d="M0 0h9v9"/>${levels.join('')}</svg>`;
  // 2,000 pixels wide, and its two frames would take turns for ever.
  const moving =
    'UklGRnwAAABXRUJQVlA4WAoAAAACAAAAzwcAzwcAQU5JTQYAAAAAAAAAAABBTk1GJAAAAAAAAAAAAM8HAM8HABQAAAJWUDhMDAAAAC/Px/MBKEABCtD/AEFOTUYkAAAAAAAAAAAAzwcAzwcAFAAAAlZQOEwMAAAAL8/H8wFoSbfa0P8A';
  await page.route('http://elsewhere.test/', route =>
    route.fulfill({
      contentType: 'text/html',
      body: `<form method="post" enctype="multipart/form-data" action="${baseURL}/share-target">
          <input type="file" name="photos" multiple>
        </form>
        <script>
          const files = new DataTransfer();
          for (const type of ['svg+xml', 'jpeg']) {
            files.items.add(new File([${JSON.stringify(drawing)}], type, { type: 'image/' + type }));
          }
          const moving = Uint8Array.from(atob('${moving}'), letter => letter.charCodeAt(0));
          files.items.add(new File([moving], 'moving', { type: 'image/webp' }));
          document.querySelector('input').files = files.files;
          document.forms[0].submit();
        </script>`,
    }),
  );
  await page.goto('http://elsewhere.test/');
  for (const name of ['svg+xml', 'jpeg']) {
    await expect(page.getByText(`Can’t be shown here: ${name}`)).toBeVisible();
  }
  const copy = page.getByRole('img', { name: 'moving' });
  await expect(copy, 'only a smaller, still copy is drawn').toHaveJSProperty('naturalWidth', 1920);
  await page.goto('/');
  await tap(page, 'Back');
  await tap(page.getByRole('dialog'), 'Leave');
  await expect(page.getByRole('button', { name: /^Backgammon/ }).first()).toBeVisible();
});

test('photos with which the application broke down are dropped at the next start', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await shareIntoApplication(page, [
    { name: 'score.jpg', buffer: await page.screenshot({ type: 'jpeg' }) },
  ]);
  await expect(page.getByRole('img', { name: 'score.jpg' })).toBeVisible();
  const devTools = await context.newCDPSession(page);
  const next = await context.newPage();
  await Promise.race([devTools.send('Page.crash'), page.waitForEvent('crash')]);
  await next.goto('/');
  await expect(next.getByText(/^This image is damaged/)).toBeVisible();
  await next.reload();
  await expect(next.getByRole('button', { name: 'Log a play' })).toBeVisible();
  await expect.poll(() => next.evaluate(() => caches.has('shared-media'))).toBe(false);
});

test('photos shared into a window that is still opening are there', async ({ page }) => {
  await page.goto('/');
  const photo = { name: 'score.jpg', buffer: await page.screenshot({ type: 'jpeg' }) };
  await page.evaluate(() => navigator.serviceWorker.ready);
  // A page that is being replaced runs on for a moment. The reloaded one finds the photos only then.
  await page.addInitScript(() => {
    const [opened] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    if (opened?.type !== 'reload') return;
    caches.has = () =>
      new Promise(resolve => {
        addEventListener('pagehide', () => setTimeout(resolve, 0, true));
        Object.assign(globalThis, { looksForPhotos: true });
      });
  });
  await page.reload();
  await page.waitForFunction(() => 'looksForPhotos' in globalThis);
  await sendPhotos(page, [photo]);
  await expect(page.getByRole('img', { name: 'score.jpg' })).toBeVisible();
});

test('photos that wait in one window come along to another', async ({ page, context }) => {
  await page.goto('/');
  const photo = { name: 'score.jpg', buffer: await page.screenshot({ type: 'jpeg' }) };
  await shareIntoApplication(page, [photo]);
  await expect(page.getByRole('img', { name: 'score.jpg' })).toBeVisible();
  const other = await context.newPage();
  await other.goto('/');
  await tap(other, 'Use it here');
  await expect(other.getByRole('img', { name: 'score.jpg' })).toBeVisible();
});

test('sharing photos to a full device says why they are missing', async ({ page, context }) => {
  await page.goto('/');
  // Without any room, a log that is not there yet could not be opened, and the home page would say the same.
  await expect(page.getByRole('button', { name: 'Log a play' })).toBeVisible();
  const photo = await page.screenshot({ type: 'jpeg' });
  const devTools = await context.newCDPSession(page);
  const { origin } = new URL(page.url());
  await page.evaluate(() => navigator.serviceWorker.ready);
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 });
  await shareIntoApplication(page, [{ name: 'score.jpg', buffer: photo }]);
  await expect(page.getByText('this device seems to be full')).toBeVisible();
});

test('photos can be looked at with the name of their game before they are shared', async ({
  page,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  const photo = await page.screenshot({ type: 'jpeg' });
  await page.goto('/');
  await toSection(page, 'More');
  await page.getByRole('button', { name: /^Photos/ }).tap();
  await choosePhoto(page, 'Add photo', photo);
  await expect(page.getByRole('button', { name: 'Preview' })).toBeDisabled();
  await tap(page, 'Which game does it show?');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^Backgammon/ })
    .first()
    .tap();
  await tap(page, 'Preview');
  const isDrawn = () =>
    page.evaluate(() =>
      [...document.querySelectorAll<HTMLImageElement>('.yarl__slide_image')].some(
        ({ naturalWidth }) => naturalWidth > 0,
      ),
    );
  await expect.poll(isDrawn).toBe(true);
  await tap(page, 'Back');
  await expect(page.getByRole('img', { name: 'a.jpg' })).toBeVisible();
});
