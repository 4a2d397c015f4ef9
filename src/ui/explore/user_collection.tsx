/*
 * Shows the collection of one BGG user: a row of status buttons with counts, and below it the
 * games that have the chosen status. UserCollection picks the answer out of the model and leaves
 * waiting, renewal and the empty case to Loaded, while Items gets the bare list and keeps the
 * chosen status in its own state. The filtering happens here, so a tap on another status asks BGG
 * for nothing.
 */
import { useMemo, useState } from 'react';
import { useTexts } from '#/app/app';
import { type CollectionStatus, collectionStatuses, typeOfStatus } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import { Answer } from '#/store/explore';
import { searchGameTypes } from '#/store/search_game_types';
import { BoardGames } from '#/ui/explore/board_games';
import css from '#/ui/explore/explore.module.css';
import type { ExploreModel } from '#/ui/explore/viewmodels/explore_container_view_model';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';

type Props = { username: string; model: ExploreModel };

/** Another user's collection. */
export function UserCollection({ username, model }: Props) {
  const texts = useTexts();
  const { userCollection, loadCollection } = model;
  // Empty both before the answer has come and when the collection holds nothing; `isLoaded` below
  // is what tells the two apart.
  const items = userCollection?.items ?? [];
  return (
    <Loaded
      isLoaded={userCollection !== null}
      isOld={userCollection !== null && Answer.isOld(userCollection)}
      load={() => loadCollection(username)}
      nothing={items.length === 0 && texts.text('empty_message')}
    >
      <Items items={items} />
    </Loaded>
  );
}

function Items({ items }: { items: readonly ItemRef[] }) {
  const texts = useTexts();
  const [status, setStatus] = useState<CollectionStatus | null>(null);
  // The leading null gives the button for all games. An item with two statuses counts under both,
  // so the other counts can add up to more than the first.
  const counts = useMemo(
    () =>
      [null, ...collectionStatuses].map(each => [each, items.filter(has(each)).length] as const),
    [items],
  );
  const games = useMemo(() => items.filter(has(status)).map(toListed), [items, status]);
  // The status is also the key of BoardGames: another status mounts a new list, and nothing of the
  // old one's state is carried over.
  return (
    <div className={css.page}>
      <div className={css.statuses}>
        {counts.map(([each, count]) => (
          <ActionButtonDialog
            key={each}
            small
            toggles
            text={`${texts.text(searchGameTypes[each ? typeOfStatus(each) : 'ALL'].text)} (${count})`}
            selected={each === status}
            onPressed={() => setStatus(each)}
          />
        ))}
      </div>
      {games.length > 0 ? (
        <BoardGames
          key={status}
          games={games}
          count={texts.replaceText('count_games', '0', games.length)}
        />
      ) : (
        <Message message={texts.text('empty_message')} />
      )}
    </div>
  );
}

/** Without a status it is any game. */
const has = (status: CollectionStatus | null) => (item: ItemRef) => status === null || item[status];

/** A game with two copies is listed twice. */
const toListed = ({ id, collid, name, yearPublished, thumbnail, type }: ItemRef) => ({
  id,
  key: collid,
  name,
  yearPublished,
  thumbnail,
  isExpansion: type === 'boardgameexpansion',
});
