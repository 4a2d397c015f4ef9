/*
 * Keeps the custom fields and the kind of thing whose fields are shown; each of the two actions
 * replaces one value and leaves the other as it was.
 */
import type { CustomFieldState } from '#/models/custom_field_state';
import type { CustomFieldEntities } from '#/models/enumerations';
import { defineSlice } from '#/store/define_slice';

type CustomFieldsState = Readonly<{
  customFields: readonly CustomFieldState[] | null;
  /** The page lists the fields of one kind of things at a time. */
  shownEntity: CustomFieldEntities;
}>;

const CustomFieldsState = {
  // null differs from an empty list: it holds until the first load.
  init: (): CustomFieldsState => ({ customFields: null, shownEntity: 'GAME' }),
};

const slice = defineSlice(CustomFieldsState.init);

export const LoadCustomFieldsAction = slice.set('LoadCustomFieldsAction', 'customFields');
export const ShowCustomFieldsAction = slice.set('ShowCustomFieldsAction', 'shownEntity');

export const customFieldsReducer = slice.reducer;
