import { CommonsViewModel } from '#/commons/commons_view_model';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

const PICTURES_AT_ONCE = 6;
/** Some covers are gone for good; so many in a row mean that there is no connection. */
const TOO_MANY_FAILURES = 24;

/**
 * Finds the sizes and colours of covers that were never looked at. Games are complete without
 * them, so nobody waits for it: a job that added games starts it when it is done. What is left over
 * when the page is closed is the next one's.
 */
export async function measurePictures(services: Services): Promise<void> {
  const { repository, images } = services;
  try {
    const games = await repository.gamesService.getGames({ onlyVisible: false });
    const unknown = games.filter(game => game.widthImage === 0).map(({ urlThumb }) => urlThumb);
    const covers = [...new Set(unknown)].filter(cover => cover?.startsWith('http'));
    let failures = 0;
    const queue = covers.values();
    const measure = async () => {
      for (const cover of queue) {
        if (!cover || failures >= TOO_MANY_FAILURES) return;
        const palette = await images.getImagePaletteInfo(cover);
        failures = palette ? 0 : failures + 1;
        if (palette) await repository.gamesService.updatePictureLook(cover, palette);
      }
    };
    await Promise.all(Array.from({ length: PICTURES_AT_ONCE }, measure));
    if (covers.length > 0) await CommonsViewModel.updateGames(services);
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
  }
}
