/*
 * Lists the loans with a search and ends one after a tap. The view model supplies the loans,
 * findLents the search, and LentItem the rows. An empty list and a search without a match get
 * different messages.
 */
import { useCallback } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { LentState } from '#/models/lent_state';
import { LentItem } from '#/ui/lents/lent_item';
import {
  findLents,
  LentsContainerViewModel,
} from '#/ui/lents/viewmodels/lents_container_view_model';
import { Message } from '#/ui/widgets/frames/message';
import { askIfReturned } from '#/ui/widgets/games/ask_if_returned';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';

/** The games that others have at the moment. A tap takes one back. */
export function LentsContainer() {
  const app = useApp();
  const { texts } = app;
  const { lents, deleteLent } = useViewModel(LentsContainerViewModel);

  const endLoan = useCallback(
    async (lent: LentState) => {
      // The loan is deleted only after the user has confirmed that the game is back.
      if (await askIfReturned(app, lent.game)) await deleteLent(lent);
    },
    [app, deleteLent],
  );

  // Loans that have not been read yet have no length and do not match 0, so they go on to
  // SearchedList and are not reported as empty.
  if (lents?.length === 0) return <Message message={texts.text('games_lent_empty')} />;
  return (
    <SearchedList
      items={lents}
      find={findLents}
      nothing={() => <Message message={texts.text('no_lent_found_msg')} />}
    >
      {found => (
        <LongList items={found} rowHeight={76} rowKey={({ id }) => id}>
          {lent => <LentItem lent={lent} onTap={endLoan} />}
        </LongList>
      )}
    </SearchedList>
  );
}
