import type { App } from '#/app/app';
import { bggErrorText } from '#/bggapi/bgg_error_text';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BoardGame, BoardGameObject } from '#/models/bgg_board_game/board_game';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';

export const ExpansionsDialogViewModel = {
  select: () => ({}),

  operations: ({ bgg, repository }: App) => ({
    /**
     * The names are there at once. The rest follows: a game may have hundreds of expansions, and BGG tells of
     * few at a time. Expansions that are not in the log have no id. If BGG does not answer, it returns the message for the
     * user, who can choose from all expansions in the collection then.
     */
    async loadExpansions(
      bggId: number,
      show: (expansions: readonly GameState[]) => void,
    ): Promise<TextKey | null> {
      const answer = await bgg.getBoardGame(bggId);
      if (EitherRef.hasErrors(answer)) {
        const games = await repository.gamesService.getGames();
        const own = games.filter(({ expansion }) => expansion === 1);
        if (own.length > 0) show(own.map(GameState.fromRepository));
        return bggErrorText(answer.error, 'bgg_no_answer');
      }
      const { expansions } = answer.item;
      const ids = expansions.map(({ objectId }) => objectId);
      const rows = await repository.gamesService.getGamesByBGGIds(ids);
      const owned = new Map(
        rows.filter(({ visible }) => visible === 1).map(row => [row.bggId, row]),
      );
      const showWith = (games: readonly BoardGame[]) => {
        const details = new Map(games.map(game => [game.id, game]));
        show(
          expansions.map(expansion => {
            const game = details.get(expansion.objectId);
            return GameState.fromRepository(
              owned.get(expansion.objectId) ??
                (game ? GameRepository.fromBoardGame(game, null) : nameOnly(expansion)),
            );
          }),
        );
      };
      showWith([]);
      void bgg.getBoardGamesUsingCacheIfPossible(ids.filter(id => !owned.has(id))).then(showWith);
      return null;
    },
  }),
};

const nameOnly = ({ objectId, name }: BoardGameObject): GameRepository => ({
  ...GameRepository.empty(),
  name,
  bggId: objectId,
  expansion: 1,
});
