import { createAction } from '@reduxjs/toolkit';
import type { CustomFieldState } from '#/models/custom_field_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CustomFieldsState = Readonly<{
  customFields: readonly CustomFieldState[];
}>;

export const CustomFieldsState = {
  init: (): CustomFieldsState => ({ customFields: [] }),
};

export const LoadCustomFieldsAction =
  createAction<readonly CustomFieldState[]>('LoadCustomFieldsAction');

export const customFieldsReducer = sliceReducer(CustomFieldsState.init, slice =>
  slice.set(LoadCustomFieldsAction, 'customFields'),
);
