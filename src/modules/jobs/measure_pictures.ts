import { inTurn } from '#/async/in_turn';
import { byTitle } from '#/extensions/list';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** Thousands of covers must take neither the connection nor the server from the user. */
const PICTURES_AT_ONCE = 2;
const PAUSE = 150;
/** Some covers are gone for good; so many in a row mean that there is no connection. */
const TOO_MANY_FAILURES = 12;
/** The first covers of the shelf show soon. After them, the lists are read again ever more rarely. */
const [FIRST_PORTION, LARGEST_PORTION] = [12, 384];

/**
 * Finds the sizes and colours of new covers, in the order of the shelf. Games are complete without them, so
 * this runs in the background: after each job that added games, and after the start if some are left.
 */
export const measurePictures = (services: Services): Promise<void> =>
  inTurn('measure pictures', () => measure(services)).catch(LogsModule.logErrorToDataBase);

async function measure({ repository, images }: Services): Promise<void> {
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const unknown = games
    .filter(game => game.widthImage === 0)
    .sort((a, b) => b.visible - a.visible || byTitle(a, b))
    .map(({ urlThumb }) => urlThumb);
  const queue = [...new Set(unknown)].filter(cover => cover?.startsWith('http')).values();
  const measured = new Map<string, ImagePaletteInfo>();
  let portion = FIRST_PORTION;
  let failures = 0;

  const store = () => {
    const looks = [...measured];
    measured.clear();
    return repository.transaction(async ({ gamesService }) => {
      for (const [cover, palette] of looks) await gamesService.updatePictureLook(cover, palette);
    });
  };
  const measureNext = async () => {
    for (const cover of queue) {
      if (!cover || failures >= TOO_MANY_FAILURES) return;
      const palette = await images.getImagePaletteInfo(cover);
      failures = palette ? 0 : failures + 1;
      if (palette) measured.set(cover, palette);
      if (measured.size >= portion) {
        portion = Math.min(portion * 2, LARGEST_PORTION);
        await store();
      }
      if (portion > FIRST_PORTION) await new Promise(resolve => setTimeout(resolve, PAUSE));
    }
  };
  await Promise.all(Array.from({ length: PICTURES_AT_ONCE }, measureNext));
  if (measured.size > 0) await store();
}
