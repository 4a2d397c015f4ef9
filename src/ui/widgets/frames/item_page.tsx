import { memo, type ReactNode, useDeferredValue, useEffect, useRef } from 'react';
import { RoundedContainer } from '#/ui/widgets/decoration/rounded_container';
import { Box } from '#/ui/widgets/elements/box';
import {
  type AnimatedButtonContent,
  AnimatedFloatingActionButton,
} from '#/ui/widgets/frames/animated_floating_action_button';
import {
  type MainAction,
  MainActionBar,
  mainActionBarHeight,
} from '#/ui/widgets/frames/main_action_bar';
import { barHeight } from '#/ui/widgets/frames/page_header';
import { PageTheme } from '#/ui/widgets/frames/page_theme';
import { roomForButton } from '#/ui/widgets/frames/scroll_box';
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
  /** One that has no tab of its own belongs to the last one. */
  selected?: Tab;
  onSelected?: (tab: Tab) => void;
  /** What can be done with the item as a whole, in the round button. */
  menu?: readonly AnimatedButtonContent[];
  /** Of the round button; `color` unless given. */
  menuColor?: string;
  /**
   * What is done there most. It stands beside the round button, below what scrolls: on a page whose
   * rows have buttons of their own, which the round one must not cover.
   */
  mainAction?: MainAction;
  /** What belongs to the selected tab. */
  children: ReactNode;
};

/** It stays as it is while it waits for its turn. */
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
  menuColor = color,
  mainAction,
  children,
}: Props<Tab>) {
  const content = useRef<HTMLDivElement>(null);
  /** Who has scrolled the header away stays below it, at the tab's start. */
  const showStart = () => {
    const top = content.current;
    // The bar and the tabs are 106 pixels high.
    if (top && top.getBoundingClientRect().top < 106) top.scrollIntoView();
  };
  // The tab answers the tap at once, while what belongs to it is still being drawn.
  const drawnTab = useDeferredValue(selected);
  useEffect(showStart, [drawnTab]);
  const floats = menu.length > 0 && !mainAction;
  const below = mainAction ? mainActionBarHeight : '0px';
  const shown = tabs.find(([tab]) => tab === selected) ?? tabs.at(-1);
  return (
    <PageTheme color={color}>
      <Box
        component="main"
        sx={{
          height: '100%',
          display: 'flex',
          flexDirection: 'column',
          ...(floats && roomForButton),
        }}
      >
        <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto', overscrollBehavior: 'contain' }}>
          {header}
          <RoundedContainer headerColor={headerColor}>
            <Box sx={{ maxWidth: 720, mx: 'auto' }}>
              {summary}
              {shown && (
                <TabBar
                  tabs={tabs}
                  selected={shown[0]}
                  onSelected={tab => {
                    onSelected?.(tab);
                    // Another tap on the selected one leads back to its start.
                    showStart();
                  }}
                  color={color}
                  top={barHeight}
                />
              )}
              <Box
                ref={content}
                sx={{
                  boxSizing: 'border-box',
                  scrollMarginTop: `calc(${barHeight} + 50px)`,
                  // Also a short one can be scrolled up to the tabs.
                  minHeight: `calc(100dvh - ${barHeight} - 50px - ${below})`,
                  pb: `calc(var(--room-above-button, 16px) + ${mainAction ? '0px' : 'env(safe-area-inset-bottom)'})`,
                }}
              >
                <Content waits={drawnTab !== selected}>{children}</Content>
              </Box>
            </Box>
          </RoundedContainer>
        </Box>
        {mainAction && <MainActionBar action={mainAction} />}
        {menu.length > 0 && <AnimatedFloatingActionButton items={menu} color={menuColor} />}
      </Box>
    </PageTheme>
  );
}
