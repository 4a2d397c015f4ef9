import type { GameTabs } from '#/models/enumerations';
import { type GameSectionProps, gameSections } from '#/ui/game_show/sections';
import { Loaded } from '#/ui/widgets/frames/loaded';

/**
 * One section of the page. Content from BGG shows when it has arrived; if it cannot be loaded, the section
 * says why.
 */
export function SectionContent({ tab, ...props }: GameSectionProps & { tab: GameTabs }) {
  const section = gameSections[tab];
  if (!section) return null;
  const { View, isLoaded, load, ...state } = section;
  return (
    <Loaded
      {...state}
      isLoaded={isLoaded?.(props.model) ?? true}
      load={load && (() => load(props.model))}
    >
      <View {...props} />
    </Loaded>
  );
}
