import { useContext, useEffect } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext, notOnStack } from '#/app/entry';

/** Shows the title in the browser's tab and in its history while the page is visible. */
export function usePageTitle(title: string): void {
  const { texts, visibility } = useApp();
  const isOnStack = useContext(EntryIdContext) !== notOnStack;
  useEffect(() => {
    if (!isOnStack) return;
    const name = texts.text('name');
    const tell = () => {
      if (!visibility.isCovered) document.title = title === name ? name : `${title} – ${name}`;
    };
    tell();
    return visibility.subscribe(tell);
  }, [texts, visibility, title, isOnStack]);
}
