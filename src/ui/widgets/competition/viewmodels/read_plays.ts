import { readComplexGames } from '#/lists/complex_games';
import { ImageState } from '#/models/image_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';
import type { TableName } from '#/services/database/database_schema';
import { PlaysCommons } from '#/statistics/plays_commons';
import type { CompetitionPlays } from '#/store/competition';

/** The tables that the plays of a league, campaign or game night are read from. */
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

/** The standings of a league or game night, which follow from its plays. */
export async function addUp(
  services: Services,
  plays: readonly PlayState[],
  players: readonly PlayerState[],
): Promise<CompetitionPlays> {
  const [complexGames, images] = await Promise.all([
    readComplexGames(services),
    readPhotos(services, plays),
  ]);
  const standings = PlaysCommons.getPlayersScore(players, plays, complexGames);
  return { plays, players: standings, complexGames, images };
}
