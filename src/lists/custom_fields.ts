import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { CustomFieldState } from '#/models/custom_field_state';
import { GameState } from '#/models/game_state';
import { readIds } from '#/models/stored_values';
import type { Services } from '#/modules/services';
import { LoadCustomFieldsAction } from '#/store/custom_fields';

export const updateCustomFields = reading(
  ['CustomField', 'BoardGame'],
  async (services: Services): Promise<void> => {
    const { customFieldsService, gamesService } = services.repository;
    const read = async () => {
      const rows = await customFieldsService.getCustomFields();
      const games = await gamesService.getGamesByIds(
        rows.flatMap(({ selectedGames }) => readIds(selectedGames)),
      );
      const gameOf = new Map(games.map(row => [row.id, GameState.fromRepository(row)]));
      return rows.map(row =>
        CustomFieldState.fromRepository(
          row,
          readIds(row.selectedGames).flatMap(id => gameOf.get(id) ?? []),
        ),
      );
    };
    await reload(services, read, LoadCustomFieldsAction);
  },
);
