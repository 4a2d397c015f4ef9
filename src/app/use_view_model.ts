import { dequal } from 'dequal/lite';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useApp } from '#/app/app';
import type { ViewModel } from '#/app/view_model';
import type { AppState } from '#/store/app_state';

/** Draws again only when what the view shows differs by value. */
export function useViewModel<Shown extends object, Operations extends object>(
  model: ViewModel<Shown, Operations>,
): Shown & Operations {
  const app = useApp();
  const [operations] = useState(() => model.operations(app));
  const shown = useSelector<AppState, Shown>(model.select, dequal);
  return { ...shown, ...operations };
}
