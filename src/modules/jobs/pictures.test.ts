/*
 * Covers the two picture jobs: measurePictures, which stores size and colour of covers, and
 * resizeAllImages, which shrinks stored photos. The image service is mocked throughout, so the
 * tests decide which pictures can be read and what a resized one holds, and then look at the
 * calls, the rows and the files.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import { measurePictures } from '#/modules/jobs/measure_pictures';
import { resizeAllImages } from '#/modules/jobs/resize_images';
import { testBackup } from '#/services/backup/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  app = await testApp();
});

const look = { widthImage: 150, heightImage: 200, dominantColor: 'ff0000ff' };
/**
 * What the image service gives; `look` above is the same result as a game row stores it.
 */
const palette: ImagePaletteInfo = {
  width: 150,
  height: 200,
  dominantColor: 'ff0000ff',
  mutedColor: null,
  darkMutedColor: null,
};

test('covers that nobody has looked at get their size and colours', async () => {
  const game = { name: 'x', addedDate: '2024-01-01 00:00:00' };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { ...game, urlThumb: 'https://bgg/1.jpg' },
        { ...game, urlThumb: 'https://bgg/2.jpg', widthImage: 90 },
        { ...game, urlThumb: 'photo.jpg' },
        { ...game, urlThumb: 'https://bgg/gone.jpg' },
        { ...game, urlThumb: 'https://bgg/1.jpg', visible: 0 },
      ],
    }),
  );
  // Null stands for a cover that cannot be read: it counts as a failure, and the row keeps its
  // width of 0.
  const measure = vi
    .spyOn(app.images, 'getImagePaletteInfo')
    .mockImplementation(async cover => (cover?.includes('gone') ? null : palette));
  await measurePictures(app);
  // Of five games, one has a width already, photo.jpg does not start with http, and 1.jpg appears
  // twice but is asked for once. That leaves 1.jpg and gone.jpg.
  expect(measure).toHaveBeenCalledTimes(2);
  // The look is stored by cover, not by game, so the hidden fifth game gets it together with the
  // first.
  expect(await app.repository.gamesService.getGamesByIds([1, 2, 3, 4, 5])).toMatchObject([
    look,
    { widthImage: 90 },
    { widthImage: 0 },
    { widthImage: 0 },
    look,
  ]);
});

test('covers come in the order of the shelf', async () => {
  const names = ['Zoo', 'The Abbey', 'Mill'];
  const games = names.map(name => ({ name, urlThumb: `https://bgg/${name}` }));
  await app.repository.backupService.restoreBackup(testBackup({ games }));
  const measure = vi.spyOn(app.images, 'getImagePaletteInfo').mockResolvedValue(palette);
  await measurePictures(app);
  const measured = measure.mock.calls.map(([cover]) => cover?.slice('https://bgg/'.length));
  // Two loops draw from one shared iterator, so the calls still start in queue order. “The Abbey”
  // comes before “Mill”: its article does not count.
  expect(measured).toEqual(['The Abbey', 'Mill', 'Zoo']);
});

test('offline, not every cover is tried', async () => {
  const games = Array.from({ length: 200 }, (_, i) => ({
    name: 'x',
    addedDate: '2024-01-01 00:00:00',
    urlThumb: `https://bgg/${i}.jpg`,
  }));
  await app.repository.backupService.restoreBackup(testBackup({ games }));
  const measure = vi.spyOn(app.images, 'getImagePaletteInfo').mockResolvedValue(null);
  await measurePictures(app);
  // Both loops stop at 12 failures in a row. One request may still be open by then, which makes 13
  // calls here.
  expect(measure.mock.calls.length).toBeLessThan(50);
});

test('photos that are too large are replaced by smaller ones, and nothing else', async () => {
  const { fileStore } = app.platform;
  await fileStore.write('play_1.jpg', 'far too large');
  await fileStore.write('play_2.jpg', 'small');
  await fileStore.write('play_3.jpg', 'packed');
  await fileStore.write('play_4.jpg', 'too large and deleted');
  // Photo 4 vanishes while it is being resized, and must not come back. Photo 2 is returned as it
  // was. Photo 3 would grow from the 6 bytes of “packed” to the 7 of “smaller”.
  vi.spyOn(app.images, 'resizeJpg').mockImplementation(async photo => {
    if (photo.name === 'play_4.jpg') await fileStore.delete(photo.name);
    return photo.name === 'play_2.jpg' ? photo : new File(['smaller'], photo.name);
  });
  // Set up after the four files are written, so it counts the writes of the job alone.
  const write = vi.spyOn(fileStore, 'write');
  expect(await resizeAllImages(app)).toBe('completed');
  expect(write).toHaveBeenCalledTimes(1);
  expect(await (await fileStore.read('play_1.jpg'))?.text()).toBe('smaller');
  expect(await fileStore.read('play_4.jpg')).toBeNull();
  // The space saved: photo 1 shrinks from 13 bytes to 7.
  expect(app.progress.progress.subtitle).toMatch(/^6.00 B/);
});
