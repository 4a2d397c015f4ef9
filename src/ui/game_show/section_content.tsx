import type { GameTabs } from '#/models/enumerations';
import { type GameSectionProps, gameSections } from '#/ui/game_show/sections';
import { Loaded } from '#/ui/widgets/frames/loaded';

/** One section. What comes from BGG shows when it is there, or says why it is not. */
export function SectionContent({ tab, ...props }: GameSectionProps & { tab: GameTabs }) {
  const section = gameSections[tab];
  if (!section) return null;
  const { View, isLoaded, load } = section;
  return (
    <Loaded isLoaded={isLoaded?.(props.model) ?? true} load={load && (() => load(props.model))}>
      <View {...props} />
    </Loaded>
  );
}
