import type { Action, Store } from 'redux';
import type { PayloadAction } from '#/store/action';
import { type AppState, reducers } from '#/store/app_state';
import type { SliceReducer } from '#/store/define_slice';
import { partsOf, together } from '#/store/together';

/** The methods of the store that pages use. */
export type AppStore = Pick<Store<AppState>, 'getState' | 'dispatch' | 'subscribe'>;

/** The kind of item that a page shows, and the slice of the state for it. */
export type Subject<S> = Readonly<{
  slice: keyof AppState;
  /** Fills the slice when the page opens. */
  open: (subject: S) => PayloadAction<unknown>;
  /** Actions whose choice the next such page starts with. */
  remembered: readonly string[];
}>;

export const subject = <S>(
  slice: keyof AppState,
  open: Subject<S>['open'],
  ...remembered: readonly Readonly<{ type: string }>[]
): Subject<S> => ({ slice, open, remembered: remembered.map(({ type }) => type) });

/**
 * The state as one page sees it. One slice belongs to it alone: other pages of its kind leave it as
 * it is, and an answer that comes late still gets to the right page. All else is that of the store
 * `below`.
 */
export class PageStore<S = unknown> implements AppStore {
  readonly #below: AppStore;
  readonly #subject: Subject<S>;
  readonly #reducer: SliceReducer<unknown>;
  readonly #listeners = new Set<() => void>();
  #own: unknown;
  #state: AppState;
  #shared: AppState;

  constructor(below: AppStore, subject: Subject<S>, about: S) {
    this.#below = below;
    this.#subject = subject;
    this.#reducer = reducers[subject.slice] as SliceReducer<unknown>;
    this.#shared = below.getState();
    const start = rootOf(below).getState()[subject.slice];
    this.#own = this.#reducer(start, subject.open(about));
    this.#state = this.#merge();
  }

  getState = (): AppState => {
    const shared = this.#below.getState();
    if (shared !== this.#shared) {
      this.#shared = shared;
      this.#state = this.#merge();
    }
    return this.#state;
  };

  dispatch = <A extends Action>(action: A): A => {
    const parts = partsOf(action);
    const own = parts.filter(({ type }) => this.#reducer.handles(type));
    if (own.length === 0) return this.#below.dispatch(action);
    for (const part of own) {
      if (this.#subject.remembered.includes(part.type)) rootOf(this.#below).dispatch(part);
      this.#own = this.#reducer(this.#own, part);
    }
    this.#state = this.#merge();
    if (own.length < parts.length) {
      this.#below.dispatch(together(...parts.filter(part => !own.includes(part))));
    }
    for (const listener of [...this.#listeners]) listener();
    return action;
  };

  subscribe = (listener: () => void): (() => void) => {
    const unsubscribe = this.#below.subscribe(listener);
    this.#listeners.add(listener);
    return () => {
      unsubscribe();
      this.#listeners.delete(listener);
    };
  };

  /** The store that holds what an action changes. */
  ownerOf(actionType: string): AppStore {
    return this.#reducer.handles(actionType) ? this : ownerOf(this.#below, actionType);
  }

  get root(): AppStore {
    return rootOf(this.#below);
  }

  #merge(): AppState {
    return { ...this.#below.getState(), [this.#subject.slice]: this.#own };
  }
}

export const ownerOf = (store: AppStore, actionType: string): AppStore =>
  store instanceof PageStore ? store.ownerOf(actionType) : store;

const rootOf = (store: AppStore): AppStore => (store instanceof PageStore ? store.root : store);
