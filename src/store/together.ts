import type { Action, UnknownAction } from 'redux';

const type = 'together';

/** Changes that belong together: listeners of the store are called once, and see all of them. */
export const together = (...actions: readonly UnknownAction[]) => ({ type, payload: actions });

export const partsOf = (action: Action): readonly UnknownAction[] =>
  action.type === type
    ? (action as ReturnType<typeof together>).payload
    : [action as UnknownAction];
