/*
 * Loads the custom fields into the store, each with the games selected for it. The games of all
 * fields are read together and then handed out by id.
 */
import { reading } from '#/lists/reading';
import { CustomFieldState } from '#/models/custom_field_state';
import { readIds } from '#/models/stored_values';
import { readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';
import { LoadCustomFieldsAction } from '#/store/custom_fields';

export const updateCustomFields = reading(
  ['CustomField', 'BoardGame'],
  async (services: Services, show): Promise<void> => {
    const rows = await services.repository.customFieldsService.getCustomFields();
    const games = await readGamesByIds(
      services,
      rows.flatMap(({ selectedGames }) => readIds(selectedGames)),
    );
    const gameOf = new Map(games.map(game => [game.id, game]));
    // An id that has no game adds nothing to the list, so the field keeps its other games.
    const fields = rows.map(row =>
      CustomFieldState.fromRepository(
        row,
        readIds(row.selectedGames).flatMap(id => gameOf.get(id) ?? []),
      ),
    );
    show(LoadCustomFieldsAction(fields));
  },
);
