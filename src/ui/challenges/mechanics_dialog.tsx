/*
 * Offers the mechanics from the view model in a searchable side sheet and closes with the one that
 * is tapped. The list is loaded through the model, and the sheet separates three cases: not
 * loaded, loaded but empty, and searched without a match. A user who is not signed in can go from
 * the empty list to the BGG import, which ends this dialog without a choice.
 */
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import { MechanicsDialogViewModel } from '#/ui/challenges/viewmodels/mechanics_dialog_view_model';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/late_dialogs';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Button } from '#/ui/widgets/elements/buttons';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { GroupGames } from '#/ui/widgets/players/grouped_avatars';

/** Chooses a mechanic. Its result comes with the games that have it; it is null when the user goes back. */
export function MechanicsDialog({ close }: { close: Close<BoardGamesForMechanic> }) {
  const app = useApp();
  const { texts } = app;
  const { mechanics, isSignedIn, load } = useViewModel(MechanicsDialogViewModel);
  /** The import that follows takes a while, so the dialog closes first. */
  const signIn = () => {
    // Closing without a value means that no mechanic was chosen, so the caller must not wait for
    // one after the import.
    close();
    void openLoadBGGDialog(app);
  };
  // Only null counts as not loaded; an empty array gets through to the nothing callback. That
  // callback receives the search text: with text, the search found no match, and without it there
  // are no mechanics at all. The sign-in button belongs to the second case only. Rows are keyed by
  // name, so names have to be unique in the list.
  return (
    <SideSheet title={texts.text('mechanics')}>
      {/* The collection may have grown since. */}
      <Loaded isLoaded={mechanics !== null} isOld load={load}>
        <SearchedList
          items={mechanics}
          find={findByName}
          nothing={text =>
            text ? (
              <Message message={texts.text('no_mechanic_found_msg')} />
            ) : (
              <Message message={texts.text('no_mechanics_msg')}>
                {!isSignedIn && (
                  <Button variant="contained" onClick={signIn}>
                    {texts.text('login_bgg')}
                  </Button>
                )}
              </Message>
            )
          }
        >
          {found => (
            <LongList items={found} rowHeight={64} rowKey={({ name }) => name}>
              {mechanic => (
                <SelectableRow
                  leading={<GroupGames games={mechanic.games} size={48} />}
                  title={mechanic.name}
                  subtitle={texts.replaceText('count_games', '0', mechanic.games.length)}
                  onTap={() => close(mechanic)}
                />
              )}
            </LongList>
          )}
        </SearchedList>
      </Loaded>
    </SideSheet>
  );
}
