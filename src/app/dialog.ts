import { type ComponentType, createElement, useContext } from 'react';
import { type Content, STEP_BACK, useApp } from '#/app/app';
import { EntryIdContext } from '#/app/entry';
import type { RouteName } from '#/app/routes';
import type { About } from '#/app/subjects';
import { Navigator } from '#/navigation/navigator';

/**
 * Closes a dialog with its result; without one, the user has cancelled. Every dialog that has a
 * result declares it with its prop `close: Close<Result>`.
 */
export type Close<R> = (result?: R) => void;

type ResultOf<Props> = Props extends { close: Close<infer R> } ? R : never;

type Given<Props> = Omit<Props, 'close'>;
type Arguments<Props> =
  object extends Given<Props> ? [props?: Given<Props>] : [props: Given<Props>];

/**
 * Opens pages by their route and what they are about, `push('/play', play)`, and dialogs by their
 * component, `push(NameDialog, { name })`.
 */
export class AppNavigator extends Navigator<Content> {
  push<Route extends RouteName>(route: Route, ...about: About<Route>): Promise<unknown>;
  push<Props extends object>(
    dialog: ComponentType<Props>,
    ...[props]: Arguments<Props>
  ): Promise<ResultOf<Props> | null>;
  push(step: typeof STEP_BACK): Promise<unknown>;
  push(opened: Opened | typeof STEP_BACK, about: unknown = null): Promise<unknown> {
    return this.add(opened === STEP_BACK ? opened : toContent(opened, about));
  }

  /** Opens a page in place of the topmost page or dialog. */
  replace<Route extends RouteName>(route: Route, ...about: About<Route>): Promise<unknown>;
  replace(opened: RouteName, about: unknown = null): Promise<unknown> {
    return this.addInPlace(toContent(opened, about));
  }
}

type Opened = RouteName | object;

const toContent = (opened: Opened, about: unknown): Content =>
  typeof opened === 'string'
    ? { route: opened, about }
    : createElement(OpenDialog, {
        dialog: opened as ComponentType<object>,
        props: (about ?? {}) as object,
      });

function OpenDialog({ dialog, props }: { dialog: ComponentType<object>; props: object }) {
  const { navigator } = useApp();
  const id = useContext(EntryIdContext);
  const close: Close<unknown> = result => navigator.pop(result, id);
  const allProps = { ...props, close };
  return createElement(dialog, allProps);
}
