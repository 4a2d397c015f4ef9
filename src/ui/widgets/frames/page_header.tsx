import { type CSSProperties, type ReactNode, useState } from 'react';
import { useClose } from '#/app/entry';
import { flyTo } from '#/app/flight';
import { usePageTitle } from '#/app/page_title';
import { groundOfText } from '#/extensions/color';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/frames/page_header.module.css';
import { BackButton } from '#/ui/widgets/frames/screen';

type Props = {
  color: string;
  title: string;
  /** The buttons at the end of the bar. */
  actions?: ReactNode;
  /** In pixels, on most screens. */
  height?: number;
  /** The part of the height that stays free, for the buttons. */
  top?: number;
  children: ReactNode;
};

/**
 * The coloured top of a page. When it scrolls away, the bar behind it shows, which has the title;
 * the buttons stay above both.
 */
export function PageHeader({ color, title, actions, height = 160, top = 0, children }: Props) {
  const close = useClose();
  usePageTitle(title);
  const ground = groundOfText(color);
  const [buttonsWidth, setButtonsWidth] = useState(0);
  const [watchButtons] = useState(() =>
    watchSize(({ offsetWidth }) => setButtonsWidth(offsetWidth)),
  );
  return (
    <>
      <div className={css.buttons} style={{ color: ground.color }}>
        <BackButton onPressed={close} />
        <div ref={watchButtons} className={css.actions}>
          {actions}
        </div>
      </div>
      <div
        ref={watchBar}
        aria-hidden
        className={css.bar}
        style={{ paddingRight: buttonsWidth + 12, ...ground }}
      >
        <Typography variant="title" noWrap className={css.title}>
          {title}
        </Typography>
      </div>
      <div
        ref={flyTo}
        className={css.header}
        style={
          {
            '--height': `${height}px`,
            '--top': `${top}px`,
            ...ground,
          } as CSSProperties
        }
      >
        {children}
      </div>
    </>
  );
}

const watchSize = (tell: (element: HTMLElement) => void) => (element: HTMLElement | null) => {
  if (!element) return;
  const observer = new ResizeObserver(() => tell(element));
  observer.observe(element);
  return () => observer.disconnect();
};

/** A long title in large letters makes the bar higher, and what stays in sight below it has to know. */
const watchBar = watchSize(bar =>
  bar.parentElement?.style.setProperty('--bar-height', `${bar.offsetHeight}px`),
);
