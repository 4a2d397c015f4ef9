import type { Action, Reducer } from 'redux';
import { createAction } from '#/store/action';

/** A reducer that knows by which actions its slice changes. */
export type SliceReducer<S> = Reducer<S> & Readonly<{ handles: (actionType: string) => boolean }>;

/**
 * One part of the state, and the actions that alone change it: each is declared with what it does.
 * Another slice's action gives back the same object. Records are read-only types and updated by
 * spreading, so nothing here copies or freezes the long lists of games and plays that pass through.
 */
export function defineSlice<S>(init: () => S) {
  const changes = new Map<string, (state: S, payload: never) => S>();

  /** `change` returns a new value and never changes the old one. */
  function on<P = undefined>(type: string, change: (state: S, payload: P) => S) {
    if (changes.has(type)) throw new Error(`${type} is declared twice`);
    changes.set(type, change);
    return createAction<P>(type);
  }
  /** An action that replaces one field. */
  const set = <Field extends keyof S>(type: string, field: Field) =>
    on<S[Field]>(type, (state, value) => ({ ...state, [field]: value }) as S);

  const reduce = (state = init(), action: Action & { payload?: unknown }) => {
    const change = changes.get(action.type);
    return change ? change(state, action.payload as never) : state;
  };
  const reducer: SliceReducer<S> = Object.assign(reduce, {
    handles: (type: string) => changes.has(type),
  });
  return { on, set, reducer };
}
