import {
  memo,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';
import { type App, AppContext, useApp } from '#/app/app';
import { EntryContext, EntryIdContext } from '#/app/entry';
import { ErrorBoundary } from '#/app/error_boundary';
import { noteTap } from '#/app/flight';
import css from '#/app/layers.module.css';
import { isLeftOver } from '#/app/left_over_tap';
import { wantsLessMotion } from '#/app/less_motion';
import { appOf, isPage, isView, type View } from '#/app/page';
import { useReadFirst } from '#/app/read_first';
import { type RouteName, routes } from '#/app/routes';
import { useFocusAgain } from '#/app/use_focus_again';
import { sendScreen } from '#/modules/analytics';

/** How long a dialog takes to fade away. */
const closingTime = 200;

/** Draws every open page and dialog. Covered pages stay as they are, scroll position included. */
export function StackView() {
  const app = useApp();
  const { navigator } = app;
  const entries = useSyncExternalStore(navigator.subscribe, () => navigator.stack);
  const opened = useMemo(() => entries.filter(isView), [entries]);
  const stack = useReadFirst(opened);
  const closing = useClosingDialogs(stack);
  const isOpening = stack.at(-1) !== opened.at(-1);
  const topPage = stack.findLastIndex(({ content }) => isPage(content));
  let below = app;
  return [...stack, ...closing].map((entry, index) => {
    below = appOf(entry.content, below);
    return (
      <Layer
        key={entry.id}
        app={below}
        entry={entry}
        opener={isPage(entry.content) ? null : (stack[index - 1]?.id ?? null)}
        hidden={index < topPage}
        covered={entry !== stack.at(-1)}
        busy={isOpening && entry === stack.at(-1)}
        closing={index >= stack.length}
      />
    );
  });
}

type LayerProps = {
  app: App;
  entry: View;
  /** The entry from which a dialog was opened. */
  opener: number | null;
  /** Another page is visible instead. */
  hidden: boolean;
  /** A page or dialog lies above it. */
  covered: boolean;
  /** Another page or dialog is about to cover it. Until then, taps are ignored. */
  busy: boolean;
  closing: boolean;
};

function Layer({
  app,
  entry: { id, content },
  opener,
  hidden,
  covered,
  busy,
  closing,
}: LayerProps) {
  const box = useRef<HTMLDivElement>(null);
  const [store] = useState(() => app.visibility.watch(app.store) as Store);
  useFocusAgain(box, covered);
  const isItsPage = isPage(content);
  // The covered page must know of changes before it is drawn.
  useLayoutEffect(() => {
    if (isItsPage) app.visibility.isCovered = hidden;
  }, [app, isItsPage, hidden]);
  // With the same object, React does not search the whole page for components that use the context.
  const view = useMemo(
    () => ({
      closing,
      get layer() {
        return box.current;
      },
    }),
    [closing],
  );
  return (
    <AppContext value={app}>
      <Provider store={store}>
        <EntryIdContext value={id}>
          <EntryContext value={view}>
            <div
              ref={box}
              // Hidden pages cannot be used anyway, and setting `inert` on them makes the browser restyle all
              // their content.
              inert={covered && !hidden}
              aria-busy={busy}
              onClickCapture={event => {
                const isOpening = app.navigator.stack.findLast(isView)?.id !== id;
                if (isLeftOver(event.nativeEvent, id, opener) || isOpening) {
                  event.preventDefault();
                  event.stopPropagation();
                } else noteTap(event.target as Element, event.currentTarget);
              }}
              style={{
                visibility: hidden ? 'hidden' : 'visible',
                pointerEvents: closing ? 'none' : 'auto',
              }}
              className={css.layer}
            >
              {isPage(content) ? (
                <Page route={content.route} />
              ) : (
                <ErrorBoundary close={() => app.navigator.pop(null, id)}>{content}</ErrorBoundary>
              )}
            </div>
          </EntryContext>
        </EntryIdContext>
      </Provider>
    </AppContext>
  );
}

/** Memoised, so that opening or closing a dialog does not draw the pages below it again. */
const Page = memo(({ route }: { route: RouteName }) => {
  const { platform } = useApp();
  useEffect(() => sendScreen(platform.analytics, route), [platform, route]);
  const Screen = routes[route];
  return (
    <div className={css.page}>
      <ErrorBoundary isPage>
        <Screen />
      </ErrorBoundary>
    </div>
  );
});

/** Dialogs that have just been closed and are still fading out, unless the device wants no such motion. */
function useClosingDialogs(stack: readonly View[]): readonly View[] {
  const [previous, setPrevious] = useState(stack);
  const [closing, setClosing] = useState<readonly View[]>([]);
  if (stack !== previous) {
    setPrevious(stack);
    const closed = wantsLessMotion()
      ? []
      : previous.filter(entry => !stack.includes(entry) && !isPage(entry.content));
    // The order must stay: an element that is moved in the page loses its animation.
    if (closed.length > 0) setClosing([...closing, ...closed].sort((a, b) => a.id - b.id));
  }
  useEffect(() => {
    if (closing.length === 0) return;
    const timer = setTimeout(() => setClosing([]), closingTime);
    return () => clearTimeout(timer);
  }, [closing]);
  return closing;
}
