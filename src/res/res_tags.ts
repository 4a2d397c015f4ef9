import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';

/** Tags of pictures that fly from a list to a page: the same game or player has the same tag in both. */
export const ResTags = {
  getImageHeroTagByGame: ({ id }: Pick<GameState, 'id'>) => `imageGameHeroTag_${id}`,
  getImageHeroTagByPlayer: ({ id }: Pick<PlayerState, 'id'>) => `imagePlayerHeroTag_${id}`,
};
