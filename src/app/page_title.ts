import { useContext, useEffect } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext, notOnStack } from '#/app/entry';

/** Names the browser's tab after a page, and the page in its history, as long as it shows. */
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
