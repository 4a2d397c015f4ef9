import { dequal } from 'dequal/lite';
import { useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useApp } from '#/app/app';
import { keepCurrent } from '#/app/keep_current';
import type { ViewModel } from '#/app/view_model';
import type { AppState } from '#/store/app_state';

/** Longer lists are not compared entry by entry, as that would block the page. */
const longest = 500;

function isSame<Shown extends object>(before: Shown, after: Shown): boolean {
  return (Object.keys(after) as (keyof Shown)[]).every(key => {
    const value = after[key];
    const isLong = Array.isArray(value) && value.length > longest;
    return before[key] === value || (!isLong && dequal(before[key], value));
  });
}

/**
 * Selects from the state and draws the view again only when a selected value has changed. If a reading fails,
 * the `<ErrorBoundary>` around the view takes its place.
 */
export function useViewModel<Shown extends object, Operations extends object>(
  model: ViewModel<Shown, Operations>,
): Shown & Operations {
  const app = useApp();
  const [operations] = useState(() => model.operations(app));
  const [failure, setFailure] = useState<Error | null>(null);
  // The database searches while the browser paints the rest.
  useLayoutEffect(() => keepCurrent(app, model.reads ?? [], setFailure), [app, model]);
  const shown = useSelector<AppState, Shown>(model.select, isSame);
  if (failure) throw failure;
  return { ...shown, ...operations };
}
