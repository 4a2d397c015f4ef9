import { type ComponentType, createElement, useContext } from 'react';
import { type Content, useApp } from '#/app/app';
import { EntryIdContext } from '#/app/entry';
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

/** Opens pages by their route and dialogs by their component: `push(NameDialog, { name })`. */
export class AppNavigator extends Navigator<Content> {
  override push<Props extends object>(
    dialog: ComponentType<Props>,
    ...[props]: Arguments<Props>
  ): Promise<ResultOf<Props> | null>;
  override push(content: Exclude<Content, object>): Promise<unknown>;
  override push(content: Content | ComponentType<object>, props: object = {}): Promise<unknown> {
    return super.push(
      typeof content === 'function'
        ? createElement(OpenDialog, { dialog: content, props })
        : content,
    );
  }
}

function OpenDialog({ dialog, props }: { dialog: ComponentType<object>; props: object }) {
  const { navigator } = useApp();
  const id = useContext(EntryIdContext);
  const close: Close<unknown> = result =>
    result === undefined ? navigator.leave(id) : navigator.pop(result, id);
  const allProps = { ...props, close };
  return createElement(dialog, allProps);
}
