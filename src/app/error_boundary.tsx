import { clsx } from 'clsx';
import { dequal } from 'dequal/lite';
import { Component, type ReactNode } from 'react';
import { AppContext } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { NotReadError } from '#/app/keep_current';
import { NotLoadedError } from '#/app/load_later';
import css from '#/app/notice.module.css';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LogsModule } from '#/platform/logs_module';
import { storageErrorText } from '#/services/storage_error';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Screen } from '#/ui/widgets/frames/screen';

type Props = {
  /** Closes a dialog that has nothing to offer. */
  close?: () => void;
  /**
   * The choices of the user that the content depends on. After another one, the content is tried again at once.
   */
  choices?: readonly unknown[];
  /** The content is a whole page, so the message has a back button. */
  isPage?: boolean;
  children: ReactNode;
};

/**
 * If a part of the page cannot be read or drawn, it says so and offers to try again. The rest of the page
 * stays usable.
 */
export class ErrorBoundary extends Component<Props, { error: unknown }> {
  static override contextType = AppContext;
  declare context: React.ContextType<typeof AppContext>;
  override state: { error: unknown } = { error: null };
  #stop: (() => void) | undefined;

  static getDerivedStateFromError(error: unknown) {
    return { error };
  }

  override componentDidCatch(error: Error) {
    // Failed readings have been reported by the code that read.
    if (!(error instanceof NotReadError)) {
      LogsModule.logErrorTo(error, 'A page could not be drawn');
    } else if (this.props.close && this.context) {
      this.props.close();
      showSnackbar(this.context, this.context.texts.text(getText(error)), { error: true });
    }
  }

  /** A page that was covered tries again when it is uncovered. */
  override componentDidMount() {
    const visibility = this.context?.visibility;
    this.#stop = visibility?.subscribe(() => {
      if (!visibility.isCovered && this.state.error !== null) this.setState({ error: null });
    });
  }

  override componentDidUpdate({ choices }: Props) {
    const failed = this.state.error !== null;
    if (failed && !dequal(choices, this.props.choices)) this.setState({ error: null });
  }

  override componentWillUnmount() {
    this.#stop?.();
  }

  override render() {
    const { error } = this.state;
    if (error === null) return this.props.children;
    if (this.props.close && error instanceof NotReadError) return null;
    // Trying again helps without a connection. With one, the code that this version needs is gone.
    const isOutdated = error instanceof NotLoadedError && navigator.onLine;
    const texts = this.context?.texts;
    const message = (
      <div className={clsx(css.page, 'fillsPage')}>
        <Typography variant="headline5" component="p" align="center">
          {texts?.text(isOutdated ? 'page_not_loaded' : getText(error))}
        </Typography>
        {isOutdated ? (
          <Button variant="contained" onClick={() => window.location.reload()}>
            {texts?.text('restart')}
          </Button>
        ) : (
          <Button variant="outlined" onClick={() => this.setState({ error: null })}>
            {texts?.text('try_again')}
          </Button>
        )}
      </div>
    );
    return this.props.isPage && texts ? (
      <Screen title={texts.text('name')}>{message}</Screen>
    ) : (
      message
    );
  }
}

const getText = (error: unknown): TextKey =>
  error instanceof NotReadError
    ? (storageErrorText(error.cause) ?? 'log_unreadable')
    : 'error_message';
