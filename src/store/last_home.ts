import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import type { AppState } from '#/store/app_state';

/** The parts of the state that the home page uses. */
type Home = Pick<AppState, 'dashboard' | 'me'>;

/** Each build has its own address, so no build reads a home page that another one has saved. */
const writer = import.meta.url;

/**
 * So many unplayed games are kept whole. A browser has no room for those of a large collection, and
 * nobody gets to the rest before the log is read: their ids keep the places.
 */
const longestShelf = 500;
const unread = GameState.fromRepository(GameRepository.empty());

/**
 * The home page as it was last seen. The next start shows it at once, while the log is still being
 * opened; what has changed since is then read like any other change. Without it, a start takes half as
 * long again, and one with a full log twice as long.
 */
export const LastHome = {
  toJson({ dashboard, me }: Home): string {
    const { shelfOfShameGames: shelf } = dashboard;
    return JSON.stringify({
      writer,
      dashboard: { ...dashboard, shelfOfShameGames: shelf.slice(0, longestShelf) },
      otherIds: shelf.slice(longestShelf).map(({ id }) => id),
      me,
    });
  },

  /** null when it cannot be shown. */
  fromJson(json: string): Home | null {
    try {
      const { dashboard, otherIds, me, writer: itsWriter } = JSON.parse(json);
      if (itsWriter !== writer) return null;
      for (const id of otherIds) dashboard.shelfOfShameGames.push({ ...unread, id });
      return { dashboard, me };
    } catch {
      return null;
    }
  },
};
