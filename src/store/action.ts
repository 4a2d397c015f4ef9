import type { Action } from 'redux';

/** What an action is about. */
export type PayloadAction<P = undefined> = Action<string> & Readonly<{ payload: P }>;

type Creator<P> = [P] extends [undefined] ? () => PayloadAction : (payload: P) => PayloadAction<P>;

/** Makes the actions of one type, and knows that type. */
export const createAction = <P = undefined>(type: string) =>
  Object.assign((payload?: P) => ({ type, payload }), { type }) as Creator<P> & Action<string>;
