import { getContrastRatio, type Theme, useTheme } from '@mui/material';
import { type CSSProperties, type KeyboardEvent, type ReactNode, useId, useRef } from 'react';
import { useTexts } from '#/app/app';
import { useMenuOpen } from '#/app/entry';
import { contrastColor, manipulateColor } from '#/extensions/color';
import type { IconName } from '#/res/res_icons';
import { Badge } from '#/ui/widgets/elements/badge';
import { Box } from '#/ui/widgets/elements/box';
import { RoundButton } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/frames/animated_floating_action_button.module.css';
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
  const backToButton = () => {
    close();
    // The actions fold away: who comes back from one finds themselves on the button.
    button.current?.focus({ preventScroll: true });
  };
  // The arrow keys lead through it, the tab key on to the page.
  const pressed = (event: KeyboardEvent<HTMLElement>) => {
    if (!open) return;
    if (event.key === 'Escape' || event.key === 'Tab') return backToButton();
    const step = { ArrowUp: 1, ArrowDown: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>('button')];
    buttons[buttons.indexOf(event.target as HTMLElement) + step]?.focus();
  };
  return (
    <>
      {open && <div aria-hidden className={css.backdrop} onClick={close} />}
      <Box className={css.corner} sx={hiddenWhileTyping} onKeyDown={pressed}>
        <RoundButton
          ref={button}
          aria-label={texts.text('more_options')}
          aria-haspopup="menu"
          aria-expanded={open}
          aria-controls={open ? id : undefined}
          onClick={() => setOpen(!open)}
          style={colors(theme, open ? manipulateColor(main, 0.6) : main)}
        >
          <Warning shown={!open && items.some(({ warning }) => warning)}>
            <span className={css.icons}>
              <Icon name="menu" />
              <Icon name="close" />
            </span>
          </Warning>
        </RoundButton>
        {open && (
          <div id={id} role="menu" data-unfolded className={css.menu}>
            {items
              .toReversed()
              .map(({ label, icon, color = main, warning, onPressed }, position) => (
                <RoundButton
                  key={label}
                  role="menuitem"
                  tabIndex={-1}
                  className={css.action}
                  style={{ ...colors(theme, color), '--position': position } as CSSProperties}
                  onClick={() => {
                    backToButton();
                    onPressed();
                  }}
                >
                  <span className={`small ${css.label}`}>{label}</span>
                  <Warning shown={warning}>
                    <Icon name={icon} />
                  </Warning>
                </RoundButton>
              ))}
          </div>
        )}
      </Box>
    </>
  );
}

/** What stands on it has the colour of the page, as on other buttons, where that can be read. */
function colors({ palette }: Theme, color: string) {
  const surface = palette.background.default;
  return {
    color: getContrastRatio(surface, color) >= 4.5 ? surface : contrastColor(color),
    backgroundColor: color,
  };
}

const Warning = ({
  shown = false,
  children,
}: {
  shown?: boolean | undefined;
  children: ReactNode;
}) =>
  shown ? (
    <Badge
      mark={
        <Box
          component="span"
          sx={{
            display: 'flex',
            p: 0.5,
            borderRadius: '50%',
            color: 'error.contrastText',
            bgcolor: 'error.main',
          }}
        >
          <Icon name="warning" size={12} />
        </Box>
      }
    >
      {children}
    </Badge>
  ) : (
    children
  );
