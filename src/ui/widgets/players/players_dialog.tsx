/*
 * Lets the user pick one player from a searchable grid, or make a new one. A tap on a player
 * closes the dialog with them at once, without a further step to confirm. The search text serves
 * twice: it filters the grid, and it is the suggested name when somebody new is made. A new player
 * goes through the view model's create before the dialog closes, so the caller gets what create
 * returns and not the draft.
 */
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import { OfferToAdd } from '#/ui/widgets/dialog/offer_to_add';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { PlayerDialog } from '#/ui/widgets/players/player_dialog';
import css from '#/ui/widgets/players/players_dialog.module.css';
import { PlayersDialogViewModel } from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

type Props = {
  close: Close<PlayerState>;
  /** This player is left out. */
  except?: PlayerState | null;
};

/** Chooses one player, who is its result; it is null when the user goes back. */
export function PlayersDialog({ close, except }: Props) {
  const { navigator, texts } = useApp();
  // items is null until the players are loaded. The list then gets undefined instead of an empty
  // array, so that loading can be told from having no players.
  const { items, create } = useViewModel(PlayersDialogViewModel);
  const { searchController, typed } = useSearchText();
  // Called both by the action next to the search and by the offer that appears when nothing is
  // found.
  const add = async () => {
    const player = await navigator.push(PlayerDialog, { name: typed.trim() });
    // Cancelling gives null and leaves this dialog open. Otherwise create has to finish first: the
    // draft of a new player has no id, and the result must be a real player.
    if (player) close(await create(player));
  };
  return (
    <ScaffoldDialog
      title={texts.text('select_player')}
      badge={<Icon name={ResIcons.players} size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      {/* As high as it can be from the start: it would jump about while the user types. */}
      <div className={css.players}>
        <SearchedList
          items={items?.filter(({ id }) => id !== except?.id)}
          find={findByName}
          nothing={name => <OfferToAdd of="players" name={name} onAdd={add} />}
          searchController={searchController}
          actions={[{ icon: 'person_add', label: texts.text('new_player'), onPressed: add }]}
        >
          {found => (
            <LongList items={found} columns={3} rowHeight={100} rowKey={({ id }) => id}>
              {player => (
                <Cell
                  player={player}
                  hasNamesake={items?.some(
                    ({ id, name }) => id !== player.id && name === player.name,
                  )}
                  onTap={() => close(player)}
                />
              )}
            </LongList>
          )}
        </SearchedList>
      </div>
    </ScaffoldDialog>
  );
}

/**
 * hasNamesake is undefined only while there are no items, and then counts as false. Names are
 * compared exactly, so "Ann" and "ann" are not namesakes. The comparison runs over all items, so
 * the namesake may be somebody whom the search or except keeps out of the grid.
 */
type CellProps = { player: PlayerState; hasNamesake: boolean | undefined; onTap: () => void };

/** Namesakes are told apart by their plays, and by their names on BGG. */
function Cell({ player, hasNamesake, onTap }: CellProps) {
  const texts = useTexts();
  // Plays that have not been counted appear as 0 here, unlike in PlayerDialogItem, which leaves
  // them out. Without a username, the plays stand alone.
  return (
    <ButtonBase onClick={onTap} className={css.player}>
      <PlayerAvatar player={player} size={48} />
      <Typography variant="normal" noWrap>
        {noInfoIfIsEmpty(texts, player.name)}
      </Typography>
      {hasNamesake && (
        <Typography variant="nano" align="center" className="twoLines">
          {[player.bggUsername, texts.replaceText('count_plays', '0', player.countPlays ?? 0)]
            .filter(Boolean)
            .join(' - ')}
        </Typography>
      )}
    </ButtonBase>
  );
}
