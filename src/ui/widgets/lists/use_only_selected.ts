import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { SearchAction } from '#/ui/widgets/lists/search';
import type { SearchBGGController } from '#/ui/widgets/lists/search_controller';

/**
 * The button beside a search that narrows the list to what is ticked. Whoever then types looks for
 * others, and sees all again.
 */
export function useOnlySelected(
  searchController: SearchBGGController,
  typed: string,
): Readonly<{ showsSelected: boolean; showSelected: SearchAction }> {
  const texts = useTexts();
  const [onlySelected, setOnlySelected] = useState(false);
  const showsSelected = onlySelected && typed === '';
  return {
    showsSelected,
    showSelected: {
      icon: 'checklist',
      label: texts.text('only_selected'),
      marked: showsSelected,
      toggles: true,
      onPressed: () => {
        searchController.clear();
        setOnlySelected(!showsSelected);
      },
    },
  };
}
