import { clsx } from 'clsx';
import { memo, type ReactNode, useDeferredValue, useEffect, useRef } from 'react';
import { ErrorBoundary } from '#/app/error_boundary';
import { PageTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import type { PlayRangeState } from '#/models/play_range_state';
import {
  type AnimatedButtonContent,
  AnimatedFloatingActionButton,
} from '#/ui/widgets/frames/animated_floating_action_button';
import css from '#/ui/widgets/frames/item_page.module.css';
import { type MainAction, MainActionBar } from '#/ui/widgets/frames/main_action_bar';
import { TabBar } from '#/ui/widgets/frames/tab_bar';

type Props<Tab extends string> = {
  /** Of texts, figures and controls. */
  color: string;
  /** The coloured top that scrolls away: `<PageHeader>`, or `<GameHeader>` for a cover. */
  header: ReactNode;
  headerColor: string;
  /** Stands above the tabs. */
  summary: ReactNode;
  /** They stay in sight. A page with little to tell has none. */
  tabs?: readonly (readonly [tab: Tab, text: string])[];
  /** A value without a tab of its own belongs to the last tab. */
  selected?: Tab;
  onSelected?: (tab: Tab) => void;
  /** Actions for the whole item, in the menu of the round button. */
  menu?: readonly AnimatedButtonContent[];
  /**
   * The most frequent action. It is placed beside the round button, below the scrolling content, for pages
   * whose rows have buttons of their own: the round button must not cover those.
   */
  mainAction?: MainAction;
  /** The period of the figures. */
  playRange?: PlayRangeState;
  /** The content of the selected tab. */
  children: ReactNode;
};

/** The old content stays while a new tab is being drawn. */
const Content = memo(
  ({ children }: { waits: boolean; children: ReactNode }) => children,
  (_, { waits }) => waits,
);

/** The frame of a page that is about one thing, like a game, a player or a play. */
export function ItemPage<Tab extends string>({
  color,
  header,
  headerColor,
  summary,
  tabs = [],
  selected,
  onSelected,
  menu = [],
  mainAction,
  playRange,
  children,
}: Props<Tab>) {
  const start = useRef<HTMLDivElement>(null);
  /** If the header has been scrolled away, it stays away, and the new tab starts at its top. */
  const showStart = () => {
    const top = start.current;
    if (!top) return;
    const above = Number.parseFloat(getComputedStyle(top).scrollMarginTop);
    if (top.getBoundingClientRect().top < above) top.scrollIntoView();
  };
  // The tab answers the tap at once, while what belongs to it is still being drawn.
  const drawnTab = useDeferredValue(selected);
  useEffect(showStart, [drawnTab]);
  const floats = menu.length > 0 && !mainAction;
  const shown = tabs.find(([tab]) => tab === selected) ?? tabs.at(-1);
  const content = (
    <div ref={start} className={clsx(css.content, mainAction && css.aboveBar)}>
      <Content waits={drawnTab !== selected}>
        {/* After an error in the tab, the menu, the other tabs and other periods can still be chosen. */}
        <ErrorBoundary choices={[selected, playRange]}>{children}</ErrorBoundary>
      </Content>
    </div>
  );
  return (
    <PageTheme color={color}>
      <main className={clsx(css.page, floats && 'roomForButton')}>
        <div className={css.scroll}>
          {header}
          <div style={{ backgroundColor: groundOfText(headerColor).backgroundColor }}>
            <div className={css.body}>
              <div className={css.column}>
                {summary}
                {shown ? (
                  <TabBar
                    tabs={tabs}
                    selected={shown[0]}
                    onSelected={tab => {
                      onSelected?.(tab);
                      // Another tap on the selected one leads back to its start.
                      showStart();
                    }}
                    top="var(--bar-height)"
                  >
                    {content}
                  </TabBar>
                ) : (
                  content
                )}
              </div>
            </div>
          </div>
        </div>
        {mainAction && <MainActionBar action={mainAction} />}
        {menu.length > 0 && <AnimatedFloatingActionButton items={menu} />}
      </main>
    </PageTheme>
  );
}
