/*
 * Holds the form for a custom field, whether new or being edited, and turns it into the record to
 * save. `ClearCustomFieldNewAction` or `EditCustomFieldNewAction` sets up the whole form,
 * single-field actions then change it, and `toRepository` reads the result. The games take two
 * fields: `selectedGames` is what the form shows, and `formerGameIds` is what is saved if that
 * list is empty.
 */
import { CustomFieldState } from '#/models/custom_field_state';
import type { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { defineSlice } from '#/store/define_slice';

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
  /** The games that it was for. If none of them is left, it is for no other until the user says so. */
  formerGameIds: readonly number[];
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
    formerGameIds: [],
    isAddingCustomField: false,
    icon: 'info',
    position: 0,
    infoInListForPlayers: false,
    numberOfPlayers: null,
  }),

  // Leaves out `isAddingCustomField`, which belongs to the form alone, and gives a BOOLEAN field
  // the default 'false' whatever `defaultData` holds. Chosen games win over the former ids.
  // Example: a field for games 4 and 9, neither of which is found any more, has `selectedGames` []
  // and `formerGameIds` [4, 9]. Saved with its games untouched, it keeps [4, 9] instead of losing
  // its restriction.
  toRepository: ({
    isAddingCustomField: _,
    formerGameIds,
    ...form
  }: CustomFieldsNewState): CustomFieldRepository =>
    CustomFieldState.toRepository({
      ...form,
      defaultData: form.fieldType === 'BOOLEAN' ? 'false' : form.defaultData,
      selectedGameIds:
        form.selectedGames.length > 0 ? form.selectedGames.map(({ id }) => id) : formerGameIds,
    }),
};

const slice = defineSlice(CustomFieldsNewState.init);

/** A new field for games, plays or players. */
export const ClearCustomFieldNewAction = slice.on(
  'ClearCustomFieldNewAction',
  (_, entity: CustomFieldEntities) => ({ ...CustomFieldsNewState.init(), entity }),
);
/**
 * Builds every property from the stored field and ignores the old state, so nothing of an earlier
 * edit remains. Null texts become '' here.
 */
export const EditCustomFieldNewAction = slice.on(
  'EditCustomFieldNewAction',
  (_, customField: CustomFieldState) => ({
    id: customField.id,
    name: customField.name,
    fieldType: customField.fieldType,
    entity: customField.entity,
    defaultData: customField.defaultData ?? '',
    format: customField.format ?? '',
    selectedGames: customField.selectedGames,
    formerGameIds: customField.selectedGameIds,
    isAddingCustomField: false,
    icon: customField.icon,
    position: customField.position,
    infoInListForPlayers: customField.infoInListForPlayers,
    numberOfPlayers: customField.numberOfPlayers,
  }),
);
export const LoadAddingCustomFieldNewAction = slice.set(
  'LoadAddingCustomFieldNewAction',
  'isAddingCustomField',
);
export const LoadNameCustomFieldNewAction = slice.set('LoadNameCustomFieldNewAction', 'name');
export const LoadTypeCustomFieldNewAction = slice.set('LoadTypeCustomFieldNewAction', 'fieldType');
export const LoadDefaultDataCustomFieldNewAction = slice.set(
  'LoadDefaultDataCustomFieldNewAction',
  'defaultData',
);
export const LoadFormatCustomFieldNewAction = slice.set('LoadFormatCustomFieldNewAction', 'format');
export const LoadIconCustomFieldNewAction = slice.set('LoadIconCustomFieldNewAction', 'icon');
/**
 * A choice by the user also empties `formerGameIds`. If [4, 9] stayed there, clearing the
 * selection would make `toRepository` save those two ids again; this way an empty choice is saved
 * as [].
 */
export const LoadSelectedGamesCustomFieldNewAction = slice.on(
  'LoadSelectedGamesCustomFieldNewAction',
  (state, selectedGames: readonly StoredGame[]) => ({ ...state, selectedGames, formerGameIds: [] }),
);
export const LoadNumberOfPlayersCustomFieldNewAction = slice.set(
  'LoadNumberOfPlayersCustomFieldNewAction',
  'numberOfPlayers',
);
export const LoadInfoInListForPlayersCustomFieldNewAction = slice.set(
  'LoadInfoInListForPlayersCustomFieldNewAction',
  'infoInListForPlayers',
);

export const customFieldsNewReducer = slice.reducer;
