import { clsx } from 'clsx';
import { type ReactNode, useContext } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext, useClose } from '#/app/entry';
import { usePageTitle } from '#/app/page_title';
import { groundOfText } from '#/extensions/color';
import { IconButton } from '#/ui/widgets/elements/buttons';
import own from '#/ui/widgets/frames/screen.module.css';
import css from '#/ui/widgets/frames/top_bar.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The bar on top of a page: a control, the centred title, and what can be done there. */
export function TopBar({
  leading,
  title,
  decorated = title,
  actions,
  color,
}: {
  leading?: ReactNode;
  title: string;
  /** Shows in place of the mere title. */
  decorated?: ReactNode;
  actions?: ReactNode;
  /** That of the page unless given. */
  color?: string | undefined;
}) {
  usePageTitle(title);
  return (
    <header className={css.bar} style={color ? groundOfText(color) : undefined}>
      <div className={css.start}>{leading}</div>
      <h1 className={clsx('title', css.title)}>{decorated}</h1>
      <div className={css.end}>{actions}</div>
    </header>
  );
}

export function BackButton({ onPressed }: { onPressed: () => void }) {
  const { texts } = useApp();
  return (
    <IconButton color="inherit" aria-label={texts.text('back')} onClick={onPressed}>
      <Icon name="arrow_back" />
    </IconButton>
  );
}

/** The frame of a page: its bar with the way back, and its content, which scrolls. */
export function Screen({
  title,
  actions,
  color,
  footer,
  children,
}: {
  title: string;
  actions?: ReactNode;
  /** Of the bar, for pages that belong to something with a colour of its own. */
  color?: string | undefined;
  /** Stays in sight below the content. It keeps clear of the phone's own controls by itself. */
  footer?: ReactNode;
  children: ReactNode;
}) {
  const { navigator } = useApp();
  const id = useContext(EntryIdContext);
  const close = useClose();
  const isFirst = navigator.stack[0]?.id === id;
  return (
    <div className={own.screen}>
      <TopBar
        leading={!isFirst && <BackButton onPressed={() => close()} />}
        title={title}
        actions={actions}
        color={color}
      />
      <main className={own.scroll}>
        <div className={own.column}>{children}</div>
      </main>
      {footer}
    </div>
  );
}
