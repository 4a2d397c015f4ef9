/*
 * Holds which picture is being cut, in what ratio, and where the result goes. Three actions
 * replace one field each, so a new file alone leaves the ratio and the purpose of the last cut in
 * force until they are set as well.
 */
import { createAction } from '@reduxjs/toolkit';
import type { CropRatio, WhenCropFinished } from '#/models/enumerations';
import { sliceReducer } from '#/store/slice_reducer';

/** The picture being cut, and whom the result is for. */
export type CropState = Readonly<{
  file: string | null;
  whenCropFinished: WhenCropFinished;
  cropRatio: CropRatio;
}>;

export const CropState = {
  init: (): CropState => ({ file: null, whenCropFinished: 'NONE', cropRatio: 'SQUARE' }),
};

export const FileCropAction = createAction<string>('FileCropAction');
export const WhenCropFinishedAction = createAction<WhenCropFinished>('WhenCropFinishedAction');
export const CropRatioAction = createAction<CropRatio>('CropRatioAction');

export const cropStateReducer = sliceReducer(CropState.init, slice =>
  slice
    .set(FileCropAction, 'file')
    .set(WhenCropFinishedAction, 'whenCropFinished')
    .set(CropRatioAction, 'cropRatio'),
);
