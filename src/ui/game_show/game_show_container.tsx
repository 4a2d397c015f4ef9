/*
 * Puts together the page of one game and decides which of its sections is on show. The model's
 * order of sections is split into tabs and a list of further ones, and the section that the user
 * chose is looked up in both on each render. Tapping a tab goes through `select`, while links
 * inside a section and rows of the further list go through `open`, which also adds a step for
 * going back. Both share a ref in `useSections` that tells whether such a step is pending, so the
 * section and the navigator's stack must change together.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { STEP_BACK, useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { getIcon, getTitle } from '#/extensions/game_tabs';
import type { GameTabs } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import { MoreTabHeader } from '#/ui/game_show/more_tab_header';
import { NameCard } from '#/ui/game_show/name_card';
import { SectionContent } from '#/ui/game_show/section_content';
import { SectionRow } from '#/ui/game_show/section_row';
import { ShareGameButton } from '#/ui/game_show/share_game';
import { arrangeTabs } from '#/ui/game_show/viewmodels/arrange_tabs';
import type { GameShowModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { List } from '#/ui/widgets/elements/list';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import { GameHeader, getHeaderColor } from '#/ui/widgets/games/game_header';
import { RulesButton } from '#/ui/widgets/games/rules_button';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  game: GameState;
  model: GameShowModel;
  menu: readonly AnimatedButtonContent[];
};

/** The page of a game: its cover, and one section at a time. */
export function GameShowContainer({ game, model, menu }: Props) {
  const { navigator, texts } = useApp();
  const theme = useTheme();
  const { local, rulesChat, noShowAIApps, publisher } = model;
  const { tabs, more } = arrangeTabs(model.orderGameSections, model);
  // The choice is checked again at each render. One that is null or no longer offered falls back
  // to the first tab, and to 'INFO' if there are no tabs at all.
  const [chosen, select, open] = useSections();
  // A game that has left the collection lacks some sections.
  const selected = [...tabs, ...more].find(tab => tab === chosen) ?? tabs[0] ?? 'INFO';
  // As an effect event this calls the model's current loader without being a dependency, so the
  // effect below runs at mounting and when the BGG id changes, not at every render.
  const load = useEffectEvent(model.loadGamePage);
  const { bggId } = game;
  // A game that was added by name may be linked to BGG later.
  useEffect(() => void load(), [bggId]);

  // With `||` an empty address of the large picture also falls through to the thumbnail, which
  // `??` would not do.
  const cover = game.urlImage || game.urlThumb;
  const openCover = () => {
    const item = { tag: 'cover', image: cover ?? '', imageState: null, content: null };
    void navigator.push('/gallery', { galleryItems: [item], initialIndex: 0 });
  };

  return (
    <ItemPage
      color={GameState.getMutedColorByTheme(game, theme)}
      header={
        <GameHeader
          game={game}
          {...(cover && {
            onTap: openCover,
            tapLabel: texts.withValue('format_image', game.name),
          })}
          // Without a cover the header stays low.
          large={Boolean(game.urlImage || game.urlThumb)}
          actions={
            <>
              {rulesChat && !noShowAIApps && <RulesButton chat={rulesChat} />}
              <ShareGameButton game={game} />
            </>
          }
        >
          {!local && <Label nano>{texts.text('game_not_your_collection')}</Label>}
        </GameHeader>
      }
      headerColor={getHeaderColor(game, theme)}
      summary={<NameCard game={game} model={model} />}
      tabs={tabs.map(tab => [tab, getTitle(texts, tab, publisher?.name)])}
      selected={selected}
      onSelected={select}
      menu={menu}
    >
      {!tabs.includes(selected) && (
        <MoreTabHeader tab={selected} onTap={() => select('MORE_TABS')} />
      )}
      {selected === 'MORE_TABS' ? (
        <List>
          {more.map(tab => (
            <SectionRow
              key={tab}
              leading={<Icon name={getIcon(tab)} />}
              title={getTitle(texts, tab)}
              onTap={() => open(tab, selected)}
            />
          ))}
          <SectionRow
            leading={<Icon name="settings" />}
            title={texts.text('order_sections_games')}
            onTap={() => navigator.push('/preferences-order-games')}
          />
        </List>
      ) : (
        <SectionContent
          key={selected}
          tab={selected}
          game={game}
          model={model}
          onSelected={tab => open(tab, selected)}
        />
      )}
    </ItemPage>
  );
}

/** A section that was opened from within another leads back to it by the back gesture. */
function useSections() {
  const { navigator } = useApp();
  // Null means that the user has not chosen yet, so the page picks the section itself.
  const [chosen, setChosen] = useState<GameTabs | null>(null);
  // The section to return to, or null when no step back is pending. A ref is needed because the
  // handler in `open` runs much later and must see the value of that moment, not the one of its
  // render.
  const cameFrom = useRef<GameTabs | null>(null);
  const select = (tab: GameTabs) => {
    // Choosing a tab directly makes the pending step pointless, so it is taken off the stack. The
    // ref is emptied too, or the handler of that step would put the old section back over the new
    // choice.
    if (cameFrom.current) {
      cameFrom.current = null;
      navigator.pop();
    }
    setChosen(tab);
  };
  const open = (tab: GameTabs, from: GameTabs) => {
    setChosen(tab);
    // One step is enough for a chain of links. From INFO to PLAYS and on to COPIES, the ref stays
    // at INFO, so going back once leads to INFO and not to PLAYS.
    if (cameFrom.current) return;
    cameFrom.current = from;
    void navigator.push(STEP_BACK).then(() => {
      // Still set means that the step ended by going back and not through `select`, so the earlier
      // section is shown again.
      if (cameFrom.current) setChosen(cameFrom.current);
      cameFrom.current = null;
    });
  };
  return [chosen, select, open] as const;
}
