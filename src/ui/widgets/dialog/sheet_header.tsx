import { clsx } from 'clsx';
import type { MouseEvent, ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import css from '#/ui/widgets/dialog/sheet.module.css';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  id?: string;
  title: string;
  /** The bar touches the upper edge of the screen, where the phone shows its own. */
  atTop?: boolean;
  /** The theme's main colour unless given. */
  color?: string | undefined;
  /** Shown at the end of the bar, in the bar's text colour. */
  action?: ReactNode;
};

/** The button at the end of a sheet has a long list before it: the keyboard finds another one here. */
const pressOk = ({ currentTarget }: MouseEvent) =>
  currentTarget.closest('[role=dialog]')?.querySelector<HTMLElement>(`.${css.ok} button`)?.click();

/** The coloured bar on top of a sheet, with the way out and the title. */
export function SheetHeader({ id, title, atTop = false, color, action }: Props) {
  const texts = useTexts();
  const close = useClose();
  const { primary } = useTheme();
  return (
    <div className={clsx(css.header, atTop && css.atTop)} style={groundOfText(color ?? primary)}>
      <IconButton color="inherit" aria-label={texts.text('close')} onClick={() => close()}>
        <Icon name="close" />
      </IconButton>
      <Button aria-label={`${title}: ${texts.text('ok')}`} onClick={pressOk} className={css.early}>
        {texts.text('ok')}
      </Button>
      <h2 id={id} className={clsx('title', css.title)}>
        {title}
      </h2>
      {action}
    </div>
  );
}
