import { BoardgameTab } from '#/models/enumerations';
import type { PreferencesState } from '#/store/preferences';
import { sections } from '#/ui/main/sections';

type Order = Pick<PreferencesState, 'orderSections' | 'oneMoreSectionInMenu'>;

/** The user's sections: the first ones stand in the bar below, the others in the More section. */
export function splitSections({ orderSections, oneMoreSectionInMenu }: Order): {
  inBar: readonly BoardgameTab[];
  inMore: readonly BoardgameTab[];
} {
  const tabs = orderSections
    .map(index => BoardgameTab[index])
    .filter(tab => tab !== undefined && sections[tab] !== null);
  const room = oneMoreSectionInMenu ? 4 : 3;
  return {
    inBar: ['DASHBOARD', ...tabs.slice(0, room), 'MORE'],
    inMore: tabs.slice(room),
  } as { inBar: BoardgameTab[]; inMore: BoardgameTab[] };
}
