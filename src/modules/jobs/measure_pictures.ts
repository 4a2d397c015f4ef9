import { inTurn } from '#/extensions/in_turn';
import { reportAtEnd } from '#/modules/jobs/report_at_end';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** Thousands of covers must take neither the connection nor the server from the user. */
const PICTURES_AT_ONCE = 2;
const PAUSE = 150;
/** Some covers are gone for good; so many in a row mean that there is no connection. */
const TOO_MANY_FAILURES = 12;

/**
 * Finds the sizes and colours of covers that were never looked at. Games are complete without
 * them, so nobody waits for it: a job that added games starts it when it is done. What is left over
 * when the page is closed is the next one's.
 */
export const measurePictures = (services: Services): Promise<void> =>
  inTurn('measure pictures', () => reportAtEnd(services, measure)).catch(
    LogsModule.logErrorToDataBase,
  );

async function measure(services: Services): Promise<void> {
  const { repository, images } = services;
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const unknown = games.filter(game => game.widthImage === 0).map(({ urlThumb }) => urlThumb);
  const covers = [...new Set(unknown)].filter(cover => cover?.startsWith('http'));
  let failures = 0;
  const queue = covers.values();
  const measureNext = async () => {
    for (const cover of queue) {
      if (!cover || failures >= TOO_MANY_FAILURES) return;
      const palette = await images.getImagePaletteInfo(cover);
      failures = palette ? 0 : failures + 1;
      if (palette) await repository.gamesService.updatePictureLook(cover, palette);
      await new Promise(resolve => setTimeout(resolve, PAUSE));
    }
  };
  await Promise.all(Array.from({ length: PICTURES_AT_ONCE }, measureNext));
}
