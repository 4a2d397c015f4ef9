import type { Action, Reducer } from '@reduxjs/toolkit';

type ActionOf<P> = Readonly<{ type: string }> & ((...args: never[]) => { payload: P });

/** The fields that can hold a value of type `P`. */
type FieldsFor<S, P> = { [K in keyof S]: [P] extends [S[K]] ? K : never }[keyof S];

/** A reducer that knows by which actions its slice changes. */
export type SliceReducer<S> = Reducer<S> & Readonly<{ handles: (actionType: string) => boolean }>;

type Cases<S> = {
  /** What an action makes of the slice. It returns a new value and never changes the old one. */
  on<P>(action: ActionOf<P>, change: (state: S, payload: P) => S): Cases<S>;
  /** The many actions that replace one field. */
  set<P>(action: ActionOf<P>, field: FieldsFor<S, P>): Cases<S>;
};

/**
 * The reducer of one slice, built by naming its actions. Another slice's action gives back the
 * same object. Records are read-only types and updated by spreading, so nothing here copies or
 * freezes the long lists of games and plays that pass through.
 */
export function sliceReducer<S>(init: () => S, define: (cases: Cases<S>) => void): SliceReducer<S> {
  const changes = new Map<string, (state: S, payload: never) => S>();
  const cases: Cases<S> = {
    on(action, change) {
      if (changes.has(action.type)) throw new Error(`${action.type} is handled twice`);
      changes.set(action.type, change);
      return cases;
    },
    set: (action, field) => cases.on(action, (state, value) => ({ ...state, [field]: value })),
  };
  define(cases);
  const reducer = (state = init(), action: Action & { payload?: unknown }) => {
    const change = changes.get(action.type);
    return change ? change(state, action.payload as never) : state;
  };
  return Object.assign(reducer, { handles: (type: string) => changes.has(type) });
}
