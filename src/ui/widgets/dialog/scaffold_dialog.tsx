import { clsx } from 'clsx';
import { type ReactNode, useContext, useId } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { EntryIdContext } from '#/app/entry';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Modal } from '#/ui/widgets/dialog/modal';
import css from '#/ui/widgets/dialog/scaffold_dialog.module.css';

/**
 * A button below a dialog's content. It closes the dialog with its `result`, or without one. With
 * `run`, it does that instead, and the dialog stays open.
 */
export type DialogAction<R = never> = Readonly<{
  text: TextKey;
  loading?: boolean;
  enabled?: boolean;
  /** For one that comes once the dialog's own work is done. */
  autoFocus?: boolean;
}> &
  Readonly<{ result?: () => R; run?: never } | { run: () => void; result?: never }>;

type Props<R> = {
  /** Takes the result of the buttons. */
  close?: Close<R> | undefined;
  /** Of the badge and of the first button; the theme's main colour unless given. */
  color?: string | undefined;
  /** The picture in the round badge on top; without it the card has no badge. */
  badge?: ReactNode;
  title?: string;
  /** The name for screen readers if there is no title. */
  label?: string;
  /** Stands above everything else. */
  message?: string | undefined;
  textAlign?: 'center' | 'left';
  actions?: readonly DialogAction<NoInfer<R>>[];
  children?: ReactNode;
};

/**
 * The frame of every centred dialog: a card with a badge, a title, the content and up to three
 * buttons. Going back or a tap beside it closes it.
 */
export function ScaffoldDialog<R = never>({
  close,
  color,
  badge,
  title,
  label,
  message,
  textAlign = 'center',
  actions = [],
  children,
}: Props<R>) {
  const { navigator, texts } = useApp();
  const id = useContext(EntryIdContext);
  const end = close ?? (() => navigator.pop(null, id));
  const titleId = useId();
  const messageId = useId();
  return (
    <Modal
      place="center"
      label={label}
      titleId={title ? titleId : undefined}
      messageId={message ? messageId : undefined}
    >
      {badge && (
        <div className={css.badge} style={{ backgroundColor: color }}>
          {badge}
        </div>
      )}
      <div className={css.card}>
        {title && (
          <h2 id={titleId} className={clsx('big', css.title)}>
            {title}
          </h2>
        )}
        <div ref={letKeysScroll} className={css.content}>
          {message && (
            <p id={messageId} className={clsx('normal', css.message)} style={{ textAlign }}>
              {message}
            </p>
          )}
          {children}
        </div>
        <footer className={css.actions}>
          {actions.map(({ text, result, run, ...state }, index) => (
            <ActionButtonDialog
              key={text}
              {...state}
              text={texts.text(text)}
              // The main action stands out; cancelling is always possible in another way.
              selected={index === 0 && text !== 'cancel'}
              {...(color && index === 0 ? { color } : {})}
              // A button is a decision: only the other ways out ask first whether something may be lost.
              onPressed={run ?? (() => end(result?.()))}
            />
          ))}
        </footer>
      </div>
    </Modal>
  );
}

/** A text that is longer than the screen takes the focus itself, as nothing in it does. */
function letKeysScroll(content: HTMLElement | null): void {
  if (!content || content.scrollHeight <= content.clientHeight) return;
  if (!content.querySelector('a, button, input, textarea, [tabindex]')) content.tabIndex = 0;
}
