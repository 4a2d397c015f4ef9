import type { Action } from 'redux';

/** The value that an action carries. */
export type PayloadAction<P = undefined> = Action<string> & Readonly<{ payload: P }>;

type Creator<P> = [P] extends [undefined] ? () => PayloadAction : (payload: P) => PayloadAction<P>;

/** Makes the actions of one type, and knows that type. */
export const createAction = <P = undefined>(type: string) =>
  Object.assign((payload?: P) => ({ type, payload }), { type }) as Creator<P> & Action<string>;
