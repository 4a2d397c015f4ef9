import { createAction } from '@reduxjs/toolkit';
import type { CustomFieldState } from '#/models/custom_field_state';
import type { CustomFieldEntities } from '#/models/enumerations';
import { sliceReducer } from '#/store/slice_reducer';

export type CustomFieldsState = Readonly<{
  customFields: readonly CustomFieldState[];
  /** The page lists the fields of one kind of things at a time. */
  shownEntity: CustomFieldEntities;
}>;

export const CustomFieldsState = {
  init: (): CustomFieldsState => ({ customFields: [], shownEntity: 'GAME' }),
};

export const LoadCustomFieldsAction =
  createAction<readonly CustomFieldState[]>('LoadCustomFieldsAction');
export const ShowCustomFieldsAction = createAction<CustomFieldEntities>('ShowCustomFieldsAction');

export const customFieldsReducer = sliceReducer(CustomFieldsState.init, slice =>
  slice.set(LoadCustomFieldsAction, 'customFields').set(ShowCustomFieldsAction, 'shownEntity'),
);
