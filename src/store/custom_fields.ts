import { createAction } from '@reduxjs/toolkit';
import type { CustomFieldState } from '#/models/custom_field_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CustomFieldsState = Readonly<{
  customFields: readonly CustomFieldState[];
  loading: boolean;
}>;

export const CustomFieldsState = {
  init: (): CustomFieldsState => ({ customFields: [], loading: false }),
};

export const LoadCustomFieldsAction =
  createAction<readonly CustomFieldState[]>('LoadCustomFieldsAction');
export const LoadingCustomFieldsAction = createAction<boolean>('LoadingCustomFieldsAction');

export const customFieldsReducer = sliceReducer(CustomFieldsState.init, slice =>
  slice.set(LoadCustomFieldsAction, 'customFields').set(LoadingCustomFieldsAction, 'loading'),
);
