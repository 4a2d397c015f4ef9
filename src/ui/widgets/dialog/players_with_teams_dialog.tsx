/*
 * Edits the line-up of a play as a list of seats, each with a player and a team. A tap on a row, a
 * counter or the button for the last players goes to the editor, whose new state comes back
 * through a subscription and redraws the sheet. The view model supplies the players on offer, with
 * their search and order. The component itself keeps just what concerns the view: the chosen team,
 * the search flag, the filter for selected ones and the players of the last play.
 */
import { Box, keyframes, LinearProgress } from '@mui/material';
import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import type { PlayerState } from '#/models/player_state';
import { CheckboxLabel } from '#/ui/widgets/check_box_label';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import { ListHeading } from '#/ui/widgets/dialog/list_heading';
import { OfferedList } from '#/ui/widgets/dialog/offered_list';
import { PlayerCounter } from '#/ui/widgets/dialog/player_counter';
import { PlayerDialog } from '#/ui/widgets/dialog/player_dialog';
import { PlayerDialogItem } from '#/ui/widgets/dialog/player_dialog_item';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { TeamButtons } from '#/ui/widgets/dialog/team_buttons';
import { useFail, useLoad } from '#/ui/widgets/dialog/use_load';
import { LineupEditor, type LineupListeners } from '#/ui/widgets/dialog/viewmodels/lineup_editor';
import { PlayerWithTeamsDialogViewModel } from '#/ui/widgets/dialog/viewmodels/player_with_teams_dialog_view_model';
import { type Lineup, missingPlayers, type Seat } from '#/ui/widgets/dialog/viewmodels/seats';
import { LongList } from '#/ui/widgets/long_list';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

/**
 * Composes the players of a play, also in teams. It hands over every change at once: closing it, in
 * whatever way, loses nothing.
 */
export function PlayersWithTeamsDialog({
  lineup,
  ...listeners
}: { lineup: Lineup } & LineupListeners) {
  const { navigator, texts } = useApp();
  const close = useClose();
  const fail = useFail();
  const model = useViewModel(PlayerWithTeamsDialogViewModel);
  const { filteredPlayers, anonymousPlayer, automaPlayer, playersSort } = model;
  // Created once, on the first render, so the editor keeps the line-up and listeners it got then;
  // later props do not reach it.
  const [editor] = useState(() => new LineupEditor(lineup, listeners, fail));
  // React compares snapshots by identity: `shown` has to stay the same object until something
  // changes, or the dialog would render without end. `subscribe` is handed over without its
  // object, so it must work without `this`.
  const { seats, useTeams, storing } = useSyncExternalStore(editor.subscribe, () => editor.shown);
  const [searchController] = useState(() => new SearchBGGController());
  const [searching, setSearching] = useState(false);
  const [onlySelected, setOnlySelected] = useState(false);
  const [team, setTeam] = useState(1);
  const [lastPlayers, setLastPlayers] = useState<readonly PlayerState[]>([]);
  // The last players are set before the load counts as done, so the list does not first appear
  // without them. If reading fails, the dialog closes with an error message.
  const loaded = useLoad(async () => setLastPlayers(await model.loadPlayers()));

  // Creates a player from the search text and seats them in the chosen team. The order matters:
  // the player has to be stored first, since the seat takes what `createPlayer` returns. If the
  // dialog is left without a player, the search stays as it was.
  const addNew = async () => {
    const name = searchController.text.trim();
    const player = await navigator.push(PlayerDialog, { name });
    if (!player) return;
    editor.add([await model.createPlayer(player)], team);
    searchController.clear();
    setSearching(false);
    // Brings the new player into the list on offer. The result is not used here: the group of last
    // players stays as it was read on opening.
    await model.loadPlayers();
  };
  // Without a given seat, the first one of the player counts. The list of selected ones passes the
  // seat itself, because one player can have several: with an anonymous player in teams 1 and 2,
  // both rows would otherwise show team 1, and a tap on either would remove that seat.
  const row = (player: PlayerState, seat = seats.find(each => each.player.id === player.id)) => (
    <PlayerDialogItem
      player={player}
      selected={seat !== undefined}
      team={useTeams && seat ? seat.team : null}
      onTap={() => (seat ? editor.remove(seat) : editor.add([player], team))}
    />
  );
  const counter = (label: string, player: PlayerState | null) => {
    // With teams, just the seats of the chosen team count. Of three anonymous seats, two in team 1
    // and one in team 2, the counter shows 2 while team 1 is chosen, and 3 without teams. While
    // the player is still null, no seat matches and both buttons do nothing.
    const counted = seats.filter(
      seat => seat.player.id === player?.id && (!useTeams || seat.team === team),
    );
    return (
      <PlayerCounter
        label={label}
        count={counted.length}
        onAdd={() => player && editor.add([player], team)}
        onRemove={() => counted[0] && editor.remove(counted[0])}
      />
    );
  };

  // The title counts seats, not different people: an anonymous player added twice counts as two.
  return (
    <SideSheet
      title={texts.replaceText('items_selected', '%%games%%', seats.length)}
      action={<AddButton of="players" onAdd={addNew} />}
    >
      <Box sx={{ px: 1 }}>
        <Search
          searchController={searchController}
          onSearch={text => {
            // Typing leaves the view of selected players, so that the matches can be seen, and
            // hides the group of last players until the text is empty again.
            setSearching(text !== '');
            setOnlySelected(false);
            model.filterPlayers(text);
          }}
          actions={[
            {
              icon: playersSort === 'NAME' ? 'format_list_numbered' : 'sort_by_alpha',
              label: texts.text(playersSort === 'NAME' ? 'sort_by_plays' : 'sort_by_name'),
              // Icon and label name the order that a tap switches to, not the present one.
              onPressed: () => model.changeSort(searchController.text),
            },
            {
              icon: 'checklist',
              label: texts.text('only_selected'),
              marked: onlySelected,
              // Leaves the search alone: switching back shows the same filtered players as before.
              onPressed: () => setOnlySelected(!onlySelected),
            },
          ]}
        />
      </Box>
      <OfferedList
        of="players"
        loaded={loaded}
        items={onlySelected ? seats : filteredPlayers}
        searchController={searchController}
        message={onlySelected ? texts.text('empty_message') : undefined}
        onAdd={addNew}
      >
        {onlySelected ? (
          seats.map((seat, index) => <div key={index}>{row(seat.player, seat)}</div>)
        ) : (
          <Candidates
            players={filteredPlayers}
            lastPlayers={searching ? [] : lastPlayers}
            missing={missingPlayers(
              seats,
              lastPlayers.filter(player => !useTeams || !player.isAutoma),
            )}
            onAdd={players => editor.add(players, team)}
            row={row}
          />
        )}
      </OfferedList>
      {/* What the thumb reaches without moving the hand. */}
      <Box sx={{ position: 'relative', borderTop: 1, borderColor: 'divider', pt: 1 }}>
        {storing && <Storing />}
        {useTeams && <TeamButtons team={team} onChanged={setTeam} />}
        <Box sx={{ display: 'flex' }}>
          {counter(texts.text('anonymous_players'), anonymousPlayer)}
          {!useTeams && counter(texts.text('automa_players'), automaPlayer)}
        </Box>
        <Box
          sx={{
            display: 'flex',
            alignItems: 'center',
            justifyContent: 'space-between',
            pl: 2,
            pr: 1,
            pb: 1,
          }}
        >
          <CheckboxLabel
            label={texts.text('use_teams')}
            value={useTeams}
            onChanged={value => editor.setUseTeams(value)}
          />
          <ActionButtonDialog selected text={texts.text('ok')} onPressed={() => close()} />
        </Box>
      </Box>
    </SideSheet>
  );
}

/**
 * With no end state given, it fades to the element's own opacity. Together with the delay and
 * `backwards` below, the bar stays invisible for 400 ms and is fully there after 600 ms, so a
 * change stored within 400 ms shows nothing.
 */
const appear = keyframes({ from: { opacity: 0 } });

/** Most changes are stored before anybody could see it. */
const Storing = () => (
  <LinearProgress
    aria-label={useTexts().text('loading')}
    sx={{
      position: 'absolute',
      top: 0,
      width: '100%',
      animation: `${appear} 200ms 400ms backwards`,
    }}
  />
);

/**
 * Leaving out the seat makes the row look it up by the player's id.
 */
type Row = (player: PlayerState, seat?: Seat) => ReactNode;

type CandidatesProps = {
  /**
   * Already filtered and sorted; both groups keep this order.
   */
  players: readonly PlayerState[];
  /** They stand on top: most evenings bring the same people together. */
  lastPlayers: readonly PlayerState[];
  /** Those of the last players who are not selected. */
  missing: readonly PlayerState[];
  /**
   * Takes several at once, so that the whole group from the last play is one change.
   */
  onAdd: (players: readonly PlayerState[]) => void;
  row: Row;
};

/**
 * Splits the players on offer into two groups. With A, B, C, D on offer and D, B from the last
 * play, B and D stand on top in the order of the list, then A and C. During a search the caller
 * passes no last players, so the matches form one list without headings.
 */
function Candidates({ players, lastPlayers, missing, onAdd, row }: CandidatesProps) {
  const texts = useTexts();
  // Compared by id, as the list may have been read again since and hold other objects for the same
  // players.
  const isLast = ({ id }: PlayerState) => lastPlayers.some(player => player.id === id);
  const last = players.filter(isLast);
  const others = last.length > 0 ? players.filter(player => !isLast(player)) : players;
  return (
    <>
      {last.length > 0 && (
        <ListHeading text={texts.text('players_last_play')}>
          {missing.length > 0 && (
            <ActionButtonDialog
              selected
              text={texts.text('select_last_players')}
              onPressed={() => onAdd(missing)}
            />
          )}
        </ListHeading>
      )}
      {last.map(player => (
        <div key={player.id}>{row(player)}</div>
      ))}
      {last.length > 0 && others.length > 0 && <ListHeading text={texts.text('other_players')} />}
      <LongList items={others} rowHeight={64} rowKey={({ id }) => id}>
        {player => row(player)}
      </LongList>
    </>
  );
}
