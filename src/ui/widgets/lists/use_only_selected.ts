import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { SearchAction } from '#/ui/widgets/lists/search';
import type { SearchBGGController } from '#/ui/widgets/lists/search_controller';

/**
 * The button beside a search that shows only the ticked items. Typing a search text shows all items again.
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
