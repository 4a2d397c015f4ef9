import { createAction } from '@reduxjs/toolkit';
import { CustomFieldState } from '#/models/custom_field_state';
import type { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { sliceReducer } from '#/store/slice_reducer';

/** The form of a new custom field, or of one that is being edited. */
export type CustomFieldsNewState = Readonly<{
  /** null for a new field. */
  id: number | null;
  name: string;
  fieldType: CustomFieldTypes;
  entity: CustomFieldEntities;
  defaultData: string;
  format: string;
  selectedGames: readonly StoredGame[];
  isAddingCustomField: boolean;
  icon: string;
  position: number;
  infoInListForPlayers: boolean;
  numberOfPlayers: number | null;
}>;

export const CustomFieldsNewState = {
  init: (): CustomFieldsNewState => ({
    id: null,
    name: '',
    fieldType: 'STRING',
    entity: 'GAME',
    defaultData: '',
    format: '',
    selectedGames: [],
    isAddingCustomField: false,
    icon: 'info',
    position: 0,
    infoInListForPlayers: false,
    numberOfPlayers: null,
  }),

  toRepository: ({
    isAddingCustomField: _,
    ...form
  }: CustomFieldsNewState): CustomFieldRepository =>
    CustomFieldState.toRepository({
      ...form,
      defaultData: form.fieldType === 'BOOLEAN' ? 'false' : form.defaultData,
      selectedGameIds: form.selectedGames.map(({ id }) => id),
    }),
};

/** A new field for games, plays or players. */
export const ClearCustomFieldNewAction = createAction<CustomFieldEntities>(
  'ClearCustomFieldNewAction',
);
export const EditCustomFieldNewAction = createAction<CustomFieldState>('EditCustomFieldNewAction');
export const LoadAddingCustomFieldNewAction = createAction<boolean>(
  'LoadAddingCustomFieldNewAction',
);
export const LoadNameCustomFieldNewAction = createAction<string>('LoadNameCustomFieldNewAction');
export const LoadTypeCustomFieldNewAction = createAction<CustomFieldTypes>(
  'LoadTypeCustomFieldNewAction',
);
export const LoadDefaultDataCustomFieldNewAction = createAction<string>(
  'LoadDefaultDataCustomFieldNewAction',
);
export const LoadFormatCustomFieldNewAction = createAction<string>(
  'LoadFormatCustomFieldNewAction',
);
export const LoadIconCustomFieldNewAction = createAction<string>('LoadIconCustomFieldNewAction');
export const LoadSelectedGamesCustomFieldNewAction = createAction<readonly StoredGame[]>(
  'LoadSelectedGamesCustomFieldNewAction',
);
export const LoadNumberOfPlayersCustomFieldNewAction = createAction<number | null>(
  'LoadNumberOfPlayersCustomFieldNewAction',
);
export const LoadInfoInListForPlayersCustomFieldNewAction = createAction<boolean>(
  'LoadInfoInListForPlayersCustomFieldNewAction',
);

export const customFieldsNewReducer = sliceReducer(CustomFieldsNewState.init, slice =>
  slice
    .on(ClearCustomFieldNewAction, (_, entity) => ({ ...CustomFieldsNewState.init(), entity }))
    .on(EditCustomFieldNewAction, (_, customField) => ({
      id: customField.id,
      name: customField.name,
      fieldType: customField.fieldType,
      entity: customField.entity,
      defaultData: customField.defaultData ?? '',
      format: customField.format ?? '',
      selectedGames: customField.selectedGames,
      isAddingCustomField: false,
      icon: customField.icon,
      position: customField.position,
      infoInListForPlayers: customField.infoInListForPlayers,
      numberOfPlayers: customField.numberOfPlayers,
    }))
    .set(LoadAddingCustomFieldNewAction, 'isAddingCustomField')
    .set(LoadNameCustomFieldNewAction, 'name')
    .set(LoadTypeCustomFieldNewAction, 'fieldType')
    .set(LoadDefaultDataCustomFieldNewAction, 'defaultData')
    .set(LoadFormatCustomFieldNewAction, 'format')
    .set(LoadIconCustomFieldNewAction, 'icon')
    .set(LoadSelectedGamesCustomFieldNewAction, 'selectedGames')
    .set(LoadNumberOfPlayersCustomFieldNewAction, 'numberOfPlayers')
    .set(LoadInfoInListForPlayersCustomFieldNewAction, 'infoInListForPlayers'),
);
