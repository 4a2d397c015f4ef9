import { ImageState } from '#/models/image_state';
import type { PlayState } from '#/models/play_state';
import type { Services } from '#/modules/services';
import type { TableName } from '#/services/database/database_schema';

/** What the plays of a league, a campaign or a game night show of themselves stands there. */
export const playTables = [
  'Plays',
  'PlayersPlays',
  'Player',
  'BoardGame',
  'Location',
  'Image',
] as const satisfies readonly TableName[];

export async function readPhotos(
  { repository }: Services,
  plays: readonly PlayState[],
): Promise<readonly ImageState[]> {
  const rows = await repository.imagesService.getImagesByPlayIds(plays.map(({ id }) => id));
  return rows.map(ImageState.fromRepository);
}
