import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import type { Services } from '#/modules/services';
import { fileNameOf } from '#/platform/file_store';
import { LogsModule } from '#/platform/logs_module';
import type { Backup } from '#/services/backup/backup';
import type { BackupContent } from '#/services/backup/backup_files';

/** More names would fill the screen. */
const MOST_NAMES = 8;

/**
 * Runs after the rows are restored. Until then, a picture of the same name may belong to the old log. Gives a text
 * with the pictures that are missing; null if all are there.
 */
export async function restorePictures(
  services: Services,
  { rows, pictures }: BackupContent,
): Promise<string | null> {
  const { platform, progress, repository, texts } = services;
  const missing = new Set(await repository.imagesService.getFileNames());
  const wanted = (pictures ?? []).filter(({ name }) => missing.has(name));
  const stored = new Map((await platform.fileStore.list()).map(file => [file.name, file.size]));
  for (const [index, { name, size, read }] of wanted.entries()) {
    progress.changeMessages(texts.text('restoring_images'), {
      itemsDownloaded: index + 1,
      itemsForDownloading: wanted.length,
    });
    // The stored picture may be whole, and the copy in the backup damaged without a sign of it.
    if (stored.get(name) === size) continue;
    await read()
      .then(picture => platform.fileStore.write(name, picture))
      .then(() => missing.delete(name))
      .catch(LogsModule.logErrorToDataBase);
  }
  for (const name of stored.keys()) missing.delete(name);
  // On a full device, what is missing still has to be told.
  await repository.pendingService
    .deletePending('restorePictures')
    .catch(LogsModule.logErrorToDataBase);
  if (missing.size === 0) return null;
  LogsModule.logErrorToDataBase(new Error(`Pictures not restored: ${missing.size}`));
  return texts.replaceText(
    'backup_without_pictures',
    '%%PICTURES%%',
    describe(services, rows, missing),
  );
}

/** Names the missing pictures: "Ana, Harbour (Mar 7), +12". */
function describe(
  { texts }: Services,
  { players, games, images, plays }: Backup,
  files: ReadonlySet<string>,
): string {
  const isAmong = (picture: string | null) => picture !== null && files.has(fileNameOf(picture));
  const playOf = new Map(plays.map(play => [play.id, play]));
  const gameOf = new Map(games.map(game => [game.id, game]));
  const names = [
    ...players.filter(({ image }) => isAmong(image)).map(({ name }) => name),
    ...games
      .filter(({ urlThumb, urlImage }) => isAmong(urlThumb) || isAmong(urlImage))
      .map(({ name }) => name),
    ...images
      .filter(({ image }) => isAmong(image))
      .map(({ objectId }) => {
        const play = playOf.get(objectId);
        const day = getHumanMinimalDateStringLang(texts, play?.playDate ?? '', {
          addYearWhenIsNecessary: true,
        });
        return `${gameOf.get(play?.gameId ?? 0)?.name} (${day})`;
      }),
  ];
  const all = [...new Set(names)];
  const more = all.length - MOST_NAMES;
  return [...all.slice(0, MOST_NAMES), ...(more > 0 ? [`+${more}`] : [])].join(', ');
}
