import { type ReactNode, useEffect, useId, useRef } from 'react';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { moveFocus } from '#/ui/widgets/frames/arrow_keys';
import css from '#/ui/widgets/frames/tab_bar.module.css';

type Props<T extends string> = {
  tabs: readonly (readonly [value: T, text: string])[];
  selected: T;
  onSelected: (tab: T) => void;
  /** The height in pixels of the bars above that stay in sight. */
  top?: number | string;
  /** The content of the selected tab. */
  children: ReactNode;
};

/** Tabs with a rounded bar below the selected one. They stay in sight while the page scrolls. */
export function TabBar<T extends string>({
  tabs,
  selected,
  onSelected,
  top = 0,
  children,
}: Props<T>) {
  const [tabId, panelId] = [useId(), useId()];
  const bar = useRef<HTMLDivElement>(null);
  const shown = useRef(tabs[0]?.[0]);
  useEffect(() => {
    // The first one is in sight when the page opens.
    if (selected !== shown.current) bringIntoSight(bar.current);
    shown.current = selected;
  }, [selected]);
  return (
    <>
      <div
        ref={bar}
        role="tablist"
        onKeyDown={event =>
          moveFocus(
            event,
            [...event.currentTarget.querySelectorAll('button')],
            ['ArrowLeft', 'ArrowRight'],
          )
        }
        className={css.tabs}
        style={{ top }}
      >
        {tabs.map(([value, text]) => {
          const isSelected = value === selected;
          return (
            <ButtonBase
              key={value}
              role="tab"
              aria-selected={isSelected}
              {...(isSelected && { id: tabId, 'aria-controls': panelId })}
              tabIndex={isSelected ? 0 : -1}
              // Another tap leads back to the start of it.
              onClick={() => onSelected(value)}
            >
              {text}
            </ButtonBase>
          );
        })}
      </div>
      <div role="tabpanel" id={panelId} aria-labelledby={tabId} className={css.panel}>
        {children}
      </div>
    </>
  );
}

function bringIntoSight(bar: HTMLElement | null): void {
  const tab = bar?.querySelector<HTMLElement>('[aria-selected=true]');
  if (!bar || !tab) return;
  const hidden = bar.scrollWidth - bar.clientWidth;
  // In the middle, so that one sees that there are others on both sides.
  if (hidden > 0) bar.scrollTo({ left: tab.offsetLeft - (bar.clientWidth - tab.offsetWidth) / 2 });
}
