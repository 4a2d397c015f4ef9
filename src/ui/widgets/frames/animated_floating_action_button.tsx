import {
  Backdrop,
  Badge,
  Box,
  getContrastRatio,
  SpeedDial,
  SpeedDialAction,
  type Theme,
  useTheme,
} from '@mui/material';
import { type ReactNode, useDeferredValue, useId, useRef } from 'react';
import { useTexts } from '#/app/app';
import { useMenuOpen } from '#/app/entry';
import { contrastColor, manipulateColor } from '#/extensions/color';
import type { IconName } from '#/res/res_icons';
import { Icon } from '#/ui/widgets/pictures/icon';

export type AnimatedButtonContent = Readonly<{
  label: string;
  icon: IconName;
  /** The theme's main colour unless given. */
  color?: string;
  /** Marks what needs the user's attention. */
  warning?: boolean;
  onPressed: () => void;
}>;

type Props = {
  /** From top to bottom. */
  items: readonly AnimatedButtonContent[];
  /** The page's colour; the theme's main colour unless given. */
  color?: string;
};

/** For what stays in sight at the bottom: the keyboard leaves no room for it. */
export const hiddenWhileTyping = {
  '@media (pointer: coarse)': { '.typing &': { display: 'none' } },
};

/** The round button in the corner of a page that unfolds what can be done there. */
export function AnimatedFloatingActionButton({ items, color }: Props) {
  const texts = useTexts();
  const theme = useTheme();
  const id = useId();
  const [open, setOpen] = useMenuOpen();
  const main = color ?? theme.palette.primary.main;
  const button = useRef<HTMLButtonElement>(null);
  const close = () => setOpen(false);
  // Nobody sees the actions yet, and they would hold up the page.
  const drawn = useDeferredValue(items.length, 0);
  return (
    <>
      <Backdrop open={open} onClick={close} sx={{ zIndex: 3, bgcolor: 'rgba(0, 0, 0, 0.5)' }} />
      <SpeedDial
        // The ids of its actions are made from this: those of the page below must be others.
        ariaLabel={id}
        open={open}
        // It would also open under the mouse and when it gets the focus.
        onOpen={(_, reason) => reason === 'toggle' && setOpen(true)}
        onClose={(_, reason) => (reason === 'toggle' || reason === 'escapeKeyDown') && close()}
        // The arrow keys lead through it, the tab key on to the page.
        onKeyDown={({ key }) => open && key === 'Tab' && close()}
        // It stands there from the start. To let it grow first would hold up the page.
        slots={{ transition: Standing }}
        icon={
          <Warning shown={!open && items.some(({ warning }) => warning)}>
            <MenuOrClose open={open} />
          </Warning>
        }
        FabProps={{
          ref: button,
          'aria-label': texts.text('more_options'),
          sx: fab(theme, open ? manipulateColor(main, 0.6) : main),
        }}
        sx={{
          position: 'fixed',
          zIndex: 3,
          right: 16,
          bottom: 'calc(16px + env(safe-area-inset-bottom))',
          alignItems: 'flex-end',
          ...hiddenWhileTyping,
          // Folded away, its actions are not there for screen readers either.
          '& [role=menu]': {
            visibility: open ? 'visible' : 'hidden',
            // Opened, they can have the focus at once.
            transition: open ? 'none' : 'visibility 300ms',
          },
          // On a phone lying on its side, the top one would stand above the screen.
          '@media (max-height: 420px)': {
            '& [role=menuitem]': { my: '1px', width: 40, height: 40, minHeight: 40 },
          },
        }}
      >
        {items
          .slice(0, drawn)
          .toReversed()
          .map(({ label, icon, color: itemColor = main, warning, onPressed }) => (
            <SpeedDialAction
              key={label}
              icon={
                <Warning shown={warning}>
                  <Icon name={icon} />
                </Warning>
              }
              slotProps={{
                tooltip: { open: true, title: label },
                // It names the action already.
                staticTooltipLabel: { 'aria-hidden': true, sx: labelStyle },
                fab: { size: 'medium', sx: { ...fab(theme, itemColor), mr: '4px' } },
              }}
              onClick={() => {
                close();
                // The action folds away: who comes back from it finds themselves on the button.
                button.current?.focus({ preventScroll: true });
                onPressed();
              }}
            />
          ))}
      </SpeedDial>
    </>
  );
}

const Standing = ({ children }: { children?: ReactNode }) => children;

/** What stands on it has the colour of the page, as on other buttons, where that can be read. */
function fab({ palette }: Theme, color: string) {
  const surface = palette.background.default;
  return {
    color: getContrastRatio(surface, color) >= 4.5 ? surface : contrastColor(color),
    bgcolor: color,
    '&:hover': { bgcolor: color },
  };
}

const labelStyle = {
  typography: 'small',
  width: 'max-content',
  maxWidth: 'min(280px, 100vw - 96px)',
  px: 1,
  py: 1,
  color: 'white',
  bgcolor: 'black',
};

const Warning = ({
  shown = false,
  children,
}: {
  shown?: boolean | undefined;
  children: ReactNode;
}) =>
  shown ? (
    <Badge color="error" badgeContent={<Icon name="warning" size={12} />}>
      {children}
    </Badge>
  ) : (
    children
  );

/** The three lines turn into a cross. */
const MenuOrClose = ({ open }: { open: boolean }) => (
  <Box
    sx={{
      display: 'grid',
      '& > span': { gridArea: '1 / 1', transition: 'opacity 300ms, rotate 300ms' },
      [`& > span:nth-of-type(${open ? 1 : 2})`]: { opacity: 0, rotate: open ? '90deg' : '-90deg' },
      '@media (prefers-reduced-motion: reduce)': { '& > span': { transition: 'none' } },
    }}
  >
    <Icon name="menu" />
    <Icon name="close" />
  </Box>
);
