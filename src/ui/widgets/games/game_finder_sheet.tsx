/*
 * Lays out the search for a game, while the finder from the caller holds the search text, the BGG
 * hits and the actions. The caller also filters its own games and says how a row looks, so the
 * same sheet serves choosing and ticking. Below the search stands one of three things: the games
 * of the log, the BGG hits or an offer to create the game. Which one follows from the two lists
 * and from whether the user asked for BGG.
 */
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { useTexts } from '#/app/app';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { StoredGame } from '#/models/game_state';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import { OfferToAdd } from '#/ui/widgets/dialog/offer_to_add';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { LabelTransition } from '#/ui/widgets/frames/label_transition';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { BoardGameRefItem } from '#/ui/widgets/games/board_game_ref_item';
import css from '#/ui/widgets/games/game_finder_sheet.module.css';
import type { GameFinder } from '#/ui/widgets/games/use_game_finder';
import { ListHeading } from '#/ui/widgets/lists/list_heading';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Search, type SearchAction } from '#/ui/widgets/lists/search';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  title: string;
  finder: GameFinder;
  searchActions?: readonly SearchAction[];
  /** The games of the log that the user can choose from at the moment. */
  games: readonly StoredGame[];
  row: (game: StoredGame) => ReactNode;
  /** Whether a game of BGG is ticked; not given where games are not ticked. */
  isSelected?: (hit: BoardGameRef) => boolean;
  /** Stands above the games and scrolls with them. */
  heading?: ReactNode;
  /** Stands below the list and stays there. */
  children?: ReactNode;
};

/** A sheet to find a game: first in the log, then on BGG. A game that neither has can be created. */
export function GameFinderSheet({
  title,
  finder,
  searchActions = [],
  games,
  row,
  isSelected,
  heading,
  children,
}: Props) {
  const texts = useTexts();
  const { loaded, searchController, text, search, create } = finder;
  // Only the user's wish; whether the hits really show is decided by showsBgg below.
  const [wantsBgg, setWantsBgg] = useState(false);
  // An emptied search drops the wish, or the next search would open on the BGG hits. Setting state
  // while rendering makes React render again at once, and the condition is false by then, so it
  // does not loop.
  if (wantsBgg && text === '') setWantsBgg(false);
  // Hits that the log already lists are left out. With listed games of bggId 13 and null, the hits
  // 13 and 822 shrink to 822; the null matches no hit. A search of mere spaces has no hits, even
  // if the finder still holds some.
  const hits = useMemo(() => {
    if (text.trim() === '') return [];
    const listed = new Set(games.map(({ bggId }) => bggId));
    return finder.hits.filter(({ id }) => !listed.has(id));
  }, [finder.hits, games, text]);
  // With no games but 5 hits, BGG shows without a tap. With 3 games and 5 hits the log shows first
  // and a label below switches between the two. That label needs both lists, as otherwise there is
  // nothing to switch to.
  const showsBgg = hits.length > 0 && (wantsBgg || games.length === 0);

  return (
    <SideSheet title={title} action={<AddButton of="games" onAdd={() => create()} />}>
      <div className={css.search}>
        <Search
          searchController={searchController}
          actions={searchActions}
          onSearch={search}
          found={loaded && !finder.isSearching ? games.length + hits.length : undefined}
        />
      </div>
      <ScrollBox loaded={loaded} arrangement={`${showsBgg} ${text}`}>
        {showsBgg && <BggHits hits={hits} finder={finder} isSelected={isSelected} />}
        {!showsBgg && games.length > 0 && (
          <>
            {heading}
            <LongList items={games} rowHeight={64} rowKey={game => game.id}>
              {row}
            </LongList>
          </>
        )}
        {!showsBgg && games.length === 0 && <NothingFound finder={finder} />}
      </ScrollBox>
      {finder.bggError && games.length > 0 && (
        <LabelTransition onTap={() => search(searchController.text)}>
          <Icon name="cloud_off" size={20} />
          {texts.text('ask_bgg_again')}
        </LabelTransition>
      )}
      {hits.length > 0 && games.length > 0 && (
        <LabelTransition onTap={() => setWantsBgg(!showsBgg)}>
          <Icon name={showsBgg ? 'arrow_back' : 'travel_explore'} size={20} />
          {showsBgg
            ? texts.text('my_games')
            : texts.replaceText('more_bgg_games_count', '0', hits.length)}
        </LabelTransition>
      )}
      {children}
    </SideSheet>
  );
}

type HitsProps = Pick<Props, 'finder' | 'isSelected'> & { hits: readonly BoardGameRef[] };

/** Games that BGG has found. */
export function BggHits({ hits, finder, isSelected }: HitsProps) {
  // The row being added is found by comparing objects, not ids, so adding has to be the very
  // object from hits. Filtering the hits keeps the objects, copying them would lose the mark.
  const { boardgames, adding, add, loadDetails } = finder;
  // Looks details up by id for each row. A hit whose details have not arrived gets undefined and
  // is listed all the same.
  const detailsOf = useMemo(() => new Map(boardgames.map(game => [game.id, game])), [boardgames]);
  // BGG answers slowly, so it is asked only for what somebody looks at.
  useEffect(() => void loadDetails(hits), [hits, loadDetails]);
  return (
    <>
      <ListHeading text="BoardGameGeek" />
      <LongList items={hits} rowHeight={64} rowKey={({ id }) => id}>
        {hit => (
          <BoardGameRefItem
            hit={hit}
            details={detailsOf.get(hit.id)}
            loading={adding === hit}
            {...(isSelected && { selected: isSelected(hit) })}
            onTap={() => add(hit)}
          />
        )}
      </LongList>
    </>
  );
}

function NothingFound({ finder }: Pick<Props, 'finder'>) {
  const texts = useTexts();
  const { text, isSearching, bggError, create } = finder;
  // A running search takes precedence over an error. With neither there is no message, and only
  // the offer to add remains.
  const message = isSearching ? 'searching_bgg_msg' : bggError;
  // The offer passes on the search text without outer spaces, whereas the add button in the
  // sheet's bar creates a game without a name.
  const name = text.trim();
  return (
    <OfferToAdd
      of="games"
      name={name}
      message={message ? texts.text(message) : undefined}
      onAdd={() => create(name)}
    />
  );
}
