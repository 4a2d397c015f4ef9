import { useDeferredValue, useState, useSyncExternalStore } from 'react';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';

/**
 * For lists that follow every letter. The letters appear at once, and the list as fast as the phone
 * can: `text` may lag behind `typed`.
 */
export function useSearchText(given?: SearchBGGController) {
  const [own] = useState(() => new SearchBGGController());
  const searchController = given ?? own;
  const typed = useSyncExternalStore(searchController.subscribe, () => searchController.text);
  return { searchController, typed, text: useDeferredValue(typed) };
}
