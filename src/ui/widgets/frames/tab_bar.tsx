import { useTheme } from '@mui/material';
import { type KeyboardEvent, useEffect, useRef } from 'react';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';

type Props<T extends string> = {
  tabs: readonly (readonly [value: T, text: string])[];
  selected: T;
  onSelected: (tab: T) => void;
  /** The page's colour; the theme's main colour unless given. */
  color?: string;
  /** What stays in sight above them, in pixels. */
  top?: number | string;
};

/**
 * Tabs with a rounded bar below the selected one. They stay in sight while the page scrolls. Those of
 * the library measure themselves and are then drawn again, which holds up every page that has some.
 */
export function TabBar<T extends string>({ tabs, selected, onSelected, color, top = 0 }: Props<T>) {
  const theme = useTheme();
  const main = color ?? theme.palette.primary.main;
  const bar = useRef<HTMLDivElement>(null);
  const shown = useRef(tabs[0]?.[0]);
  useEffect(() => {
    // The first one is in sight when the page opens.
    if (selected !== shown.current) bringIntoSight(bar.current);
    shown.current = selected;
  }, [selected]);
  return (
    <Box
      ref={bar}
      role="tablist"
      onKeyDown={moveFocus}
      sx={{
        position: 'sticky',
        top,
        zIndex: 2,
        display: 'flex',
        overflowX: 'auto',
        scrollbarWidth: 'none',
        bgcolor: 'background.default',
        borderBottom: 1,
        borderColor: 'divider',
        '& > button': { ...theme.typography.button, ...tab },
        '& > [aria-selected=true]': { color: readable(theme, main) },
        '& > button::before': { ...mark, bgcolor: main },
        '& > [aria-selected=true]::before': { scale: '1' },
      }}
    >
      {tabs.map(([value, text]) => (
        <ButtonBase
          key={value}
          role="tab"
          aria-selected={value === selected}
          tabIndex={value === selected ? 0 : -1}
          // Another tap leads back to the start of it.
          onClick={() => onSelected(value)}
        >
          {text}
        </ButtonBase>
      ))}
    </Box>
  );
}

const tab = {
  flex: '1 0 auto',
  minWidth: 72,
  minHeight: 50,
  px: 2,
  color: 'text.secondary',
  textTransform: 'none',
  lineHeight: 1.25,
  whiteSpace: 'nowrap',
} as const;

/** It ends a little before the tab's edges. */
const mark = {
  content: '""',
  position: 'absolute',
  inset: 'auto 6px 0',
  height: 4,
  borderRadius: '8px 8px 0 0',
  scale: '0 1',
  transition: 'scale 200ms',
  '@media (prefers-reduced-motion: reduce)': { transition: 'none' },
} as const;

function bringIntoSight(bar: HTMLElement | null): void {
  const tab = bar?.querySelector<HTMLElement>('[aria-selected=true]');
  if (!bar || !tab) return;
  const hidden = bar.scrollWidth - bar.clientWidth;
  // In the middle, so that one sees that there are others on both sides.
  if (hidden > 0) bar.scrollTo({ left: tab.offsetLeft - (bar.clientWidth - tab.offsetWidth) / 2 });
}

/** The arrow keys lead from tab to tab, the tab key on to the page. */
function moveFocus(event: KeyboardEvent<HTMLElement>): void {
  const tabs = [...event.currentTarget.children] as HTMLElement[];
  const index = tabs.indexOf(event.target as HTMLElement);
  const next = {
    ArrowLeft: (index || tabs.length) - 1,
    ArrowRight: (index + 1) % tabs.length,
    Home: 0,
    End: tabs.length - 1,
  }[event.key];
  if (next === undefined) return;
  event.preventDefault();
  tabs[next]?.focus();
}
