import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';

/** What a picture shows. In a list and on the page that it leads to, the same has the same tag. */
export const ResTags = {
  getImageHeroTagByGame: ({ id }: Pick<GameState, 'id'>) => `imageGameHeroTag_${id}`,
  getImageHeroTagByPlayer: ({ id }: Pick<PlayerState, 'id'>) => `imagePlayerHeroTag_${id}`,
};
