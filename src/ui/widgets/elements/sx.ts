import createEmotion, { type CSSInterpolation, type Emotion } from '@emotion/css/create-instance';
import { type SxProps, type Theme, useTheme } from '@mui/material';
import { useInsertionEffect } from 'react';

export type Sx = SxProps<Theme>;

/** What every element takes besides its own. */
export type Styled = { sx?: Sx | undefined };

const classes = new Map<string, string>();
/** Those that the page does not know yet. */
const newRules: CSSInterpolation[] = [];
let emotion: Emotion | undefined;

/**
 * The classes of an element. The library works out an `sx` for every element anew, each time it is drawn,
 * which took half of the time that a page needs to open. Here that is done once for each look.
 */
export function useClasses(
  sx: Sx | undefined,
  ...others: readonly (string | false | undefined)[]
): string | undefined {
  const theme = useTheme();
  useInsertionEffect(insertRules);
  return [...others, sx && classOf(sx, theme)].filter(Boolean).join(' ') || undefined;
}

function classOf(sx: Sx, theme: Theme): string {
  const look = describe(sx, theme);
  let name = classes.get(look);
  if (name === undefined) {
    name = `sx${classes.size}`;
    classes.set(look, name);
    newRules.push({ [`.${name}`]: theme.unstable_sx(sx) } as CSSInterpolation);
  }
  return name;
}

/** Only when they are needed: after each change of a style sheet the browser looks through the page. */
function insertRules(): void {
  if (newRules.length === 0) return;
  // Behind all other style sheets, so that `sx` has the last word.
  emotion ??= createEmotion({ key: 'sx', container: document.body, speedy: true });
  emotion.injectGlobal(newRules.splice(0));
}

/** The same text for two styles exactly if they look the same. Pages differ only in their main colour. */
const describe = (sx: Sx, theme: Theme): string => theme.palette.mode + textOf(sx, theme);

function textOf(style: unknown, theme: Theme): string {
  if (typeof style === 'function') return textOf(style(theme), theme);
  if (typeof style === 'string') {
    if (style.startsWith('primary.')) return `"${style}${theme.palette.primary.main}"`;
    if (style.startsWith('secondary.')) return `"${style}${theme.palette.secondary.main}"`;
    return `"${style}"`;
  }
  if (typeof style !== 'object' || style === null) return String(style);
  let text = '{';
  for (const name in style) text += `${name}:${textOf(style[name as keyof object], theme)};`;
  return `${text}}`;
}
