import type { App } from '#/app/app';
import { updateCustomFields } from '#/lists/custom_fields';
import { CustomFieldState } from '#/models/custom_field_state';
import type { CustomFieldEntities } from '#/models/enumerations';
import { moveCustomField, saveCustomField } from '#/modules/custom_fields';
import type { AppState } from '#/store/app_state';
import { ShowCustomFieldsAction } from '#/store/custom_fields';

/** The fields that the user has added to games, plays and players. */
export const CustomFieldsContainerViewModel = {
  select: ({ customFields }: AppState) => customFields,

  reads: [updateCustomFields],

  operations: (app: App) => ({
    show: (entity: CustomFieldEntities) => void app.store.dispatch(ShowCustomFieldsAction(entity)),
    /** The copy may be for something else, but not its values. */
    duplicateField: (field: CustomFieldState, entity: CustomFieldEntities) =>
      saveCustomField(
        app,
        CustomFieldState.toRepository({ ...field, id: null, entity, name: `${field.name} (2)` }),
      ),
    /** Its values go with it. */
    deleteField: ({ id }: CustomFieldState) =>
      app.repository.customFieldsService.deleteCustomField(id),
    moveField: ({ id, entity }: CustomFieldState, target: CustomFieldState) =>
      moveCustomField(app, entity, id, target.id),
  }),
};
