/*
 * Lets the user search BGG by name and shows the hits, or a message when there are none to show.
 * The text lives in a controller shared with the search field, the hits and their details in the
 * view model, and the last message in this component. Hits appear first by name and are filled in
 * when their details arrive. A failed or fruitless search offers to create the game by hand.
 */
import { useEffect, useMemo, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import { BoardGames } from '#/ui/explore/board_games';
import css from '#/ui/explore/explore.module.css';
import {
  nothingAsked,
  SearchContainerViewModel,
  type SearchModel,
} from '#/ui/explore/viewmodels/search_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { Search } from '#/ui/widgets/lists/search';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';

/** Finds any game on BGG by its name. */
export function SearchContainer() {
  const { texts } = useApp();
  const model = useViewModel(SearchContainerViewModel);
  const { loading, searchRef, searchItems, createGame } = model;
  // The function makes one controller when the component mounts and keeps it; a plain new here
  // would build another on each render.
  const [searchController] = useState(() => new SearchBGGController());
  const [message, setMessage] = useState(nothingAsked);

  // The hits of the last search were dropped when it was left.
  useEffect(() => void searchItems(), [searchItems]);

  // Tells a search without hits from no search at all. Zero hits count as an answer if the message
  // says that no game was found, giving found = 0; after a failure, or before a search, found
  // stays undefined.
  const isAnswered = !loading && (searchRef.length > 0 || message.text === 'no_bgg_game_found_msg');
  // Searching again after a failure comes through here too. An empty answer leaves the former
  // message in place, which is hidden as long as there are hits.
  const search = async (text: string) => {
    const answer = await searchItems(text);
    if (answer) setMessage(answer);
  };
  // Hits show once loading is over and there is at least one; otherwise the message area takes
  // their place. Its buttons read the controller's text when tapped, and the name for a new game
  // is trimmed so that stray spaces do not end up in it.
  return (
    <div className={css.page}>
      <div className={css.search}>
        <Search
          searchController={searchController}
          hintText={texts.text('by_name')}
          minLengthText={3}
          onSearch={search}
          found={isAnswered ? searchRef.length : undefined}
        />
      </div>
      {!loading && searchRef.length > 0 ? (
        <Hits model={model} />
      ) : (
        <ScrollBox loaded={!loading}>
          <Message
            message={texts.text(message.text)}
            {...(message.failed && { picture: 'cloud_off' })}
          >
            {message.failed && (
              <Button variant="contained" onClick={() => search(searchController.text)}>
                {texts.text('try_again')}
              </Button>
            )}
            {/* At a table without a connection, the game is needed now. */}
            {(message.failed || message.text === 'no_bgg_game_found_msg') && (
              <Button variant="outlined" onClick={() => createGame(searchController.text.trim())}>
                {texts.replaceText('add_item', '%%NAME%%', searchController.text.trim())}
              </Button>
            )}
          </Message>
        </ScrollBox>
      )}
    </div>
  );
}

/** The names come first, and the pictures when BGG has found them. */
function Hits({ model: { search, searchRef, loadDetails } }: { model: SearchModel }) {
  const texts = useTexts();
  // Joins hits and details by id and keeps the order of the hits. With hits 4, 8 and 9 and details
  // for 8 alone, three rows come out: 8 has its picture and flag, while 4 and 9 have a null
  // thumbnail and do not count as expansions.
  const games = useMemo(() => {
    const detailsOf = new Map(search.map(game => [game.id, game]));
    return searchRef.map(hit => {
      const details = detailsOf.get(hit.id);
      const isExpansion = details !== undefined && BoardGame.isExpansion(details);
      return { ...hit, thumbnail: details?.thumbnail ?? null, isExpansion };
    });
  }, [search, searchRef]);
  // Asks for details when the hits change. Arriving details change search and not searchRef, so
  // they do not set off another request. The void keeps the promise from being returned to React,
  // which expects a cleanup function or nothing.
  useEffect(() => void loadDetails(searchRef), [searchRef, loadDetails]);
  return <BoardGames games={games} count={texts.replaceText('count_games', '0', games.length)} />;
}
