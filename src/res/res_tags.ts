import type { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';

/** A picture in a list and the same picture on its page share a tag: one turns into the other. */
export const ResTags = {
  getImageHeroTagByGame: (game: GameState): string => `imageGameHeroTag_${game.id}`,
  getImageHeroTagByPlayer: (player: PlayerState): string => `imagePlayerHeroTag_${player.id}`,
  getImageHeroTagByPlay: (play: PlayState): string => `imagePlayHeroTag_${play.id}`,
};
