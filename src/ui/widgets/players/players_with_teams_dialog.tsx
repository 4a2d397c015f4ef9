/*
 * Composes a lineup from a searchable list of players, with a team for each seat where teams are
 * used. The seats live in useSeating: taps on rows, the counters and newly made players all change
 * that one list, and the lineup to return is derived from it at each render. The unit is the seat
 * and not the player, because the anonymous player and the automa can hold several. On OK, a
 * changed lineup has to pass the optional accept before the dialog closes.
 */
import { useMemo, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useMediaQuery } from '#/app/use_media_query';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import type { PlayerState } from '#/models/player_state';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import { OfferToAdd } from '#/ui/widgets/dialog/offer_to_add';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Typography } from '#/ui/widgets/elements/typography';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Message } from '#/ui/widgets/frames/message';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { useOnlySelected } from '#/ui/widgets/lists/use_only_selected';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';
import { Candidates } from '#/ui/widgets/players/candidates';
import { PlayerCounter } from '#/ui/widgets/players/player_counter';
import { PlayerDialog } from '#/ui/widgets/players/player_dialog';
import { PlayerDialogItem } from '#/ui/widgets/players/player_dialog_item';
import css from '#/ui/widgets/players/players_with_teams_dialog.module.css';
import { TeamButtons, TeamNumber } from '#/ui/widgets/players/team_buttons';
import { playerOrders } from '#/ui/widgets/players/viewmodels/player_orders';
import { PlayerWithTeamsDialogViewModel } from '#/ui/widgets/players/viewmodels/player_with_teams_dialog_view_model';
import {
  addSeats,
  isSameLineup,
  type Lineup,
  missingPlayers,
  type Seat,
  seatsForTeams,
  seatsInTeams,
  toLineup,
  toSeats,
} from '#/ui/widgets/players/viewmodels/seats';

type Props = {
  close: Close<Lineup>;
  lineup: Lineup;
  /** In a cooperative game, all players are in one team. */
  cooperative: boolean;
  /** Whether the user takes what the choice brings along; otherwise the dialog stays open. */
  accept?: (chosen: Lineup) => Promise<boolean>;
};

/** Composes the players of a play, also in teams. Its result is null when nothing has changed. */
export function PlayersWithTeamsDialog({ close, lineup, cooperative, accept }: Props) {
  const { navigator, texts } = useApp();
  const model = useViewModel(PlayerWithTeamsDialogViewModel);
  const { players, lastPlayers, anonymousPlayer, automaPlayer, playersSort } = model;
  // toSorted makes a copy, so the view model's own array keeps its order. The memo saves sorting
  // again at each tap or typed letter.
  const sorted = useMemo(
    () => players?.toSorted(playerOrders[playersSort]),
    [players, playersSort],
  );
  const seating = useSeating(lineup, cooperative);
  const { seats, useTeams, team, add, chosen } = seating;
  const { searchController, typed } = useSearchText();
  // While the phone's keyboard is open, the list needs all the room there is.
  const isLow = useMediaQuery('(max-height: 560px)');

  const [addedId, setAddedId] = useState<number | null>(null);
  // Shared by the button in the title and the offer shown when a search finds nobody.
  const [isAdding, addNew] = useBusy(async () => {
    const player = await navigator.push(PlayerDialog, { name: typed.trim() });
    if (!player) return;
    // Has to come before add: rows find their seat by the player's id, and a new draft has none.
    const created = await model.createPlayer(player);
    add([created]);
    setAddedId(created.id);
    searchController.clear();
  });
  const finish = async () => {
    // Without a change, chosen is undefined: accept isn't asked and the dialog closes right away.
    // If accept says no, the return keeps the dialog open with its seats as they are.
    if (chosen && accept && !(await accept(chosen))) return;
    close(chosen);
  };
  const { showsSelected, showSelected } = useOnlySelected(searchController, typed);
  // Among all players, the seat is looked up by id and the first match counts. The view of
  // selected seats passes the seat itself, since one player can have several rows there. If the
  // anonymous player sat in teams 1 and 2, a lookup would give both rows the seat in team 1, and a
  // tap on the second would act on the wrong one.
  const row = (player: PlayerState, seat = seats.find(each => each.player.id === player.id)) => (
    <PlayerDialogItem
      player={player}
      selected={seat !== undefined}
      trailing={useTeams && seat && <TeamNumber number={seat.team} selected={seat.team === team} />}
      onTap={() => seating.tap(player, seat)}
    />
  );
  // Counters and switch are made once and placed by isLow: inside the scrolling list on a low
  // screen, otherwise in the controls below it.
  const counters = <Counters seating={seating} anonymous={anonymousPlayer} automa={automaPlayer} />;
  const teamsSwitch = (
    <div className={css.teams}>
      <CheckboxLabel
        label={texts.text('use_teams')}
        value={useTeams}
        onChanged={seating.changeUseTeams}
      />
    </div>
  );
  const teamButtons = useTeams && <TeamButtons team={team} onChanged={seating.setTeam} />;

  // The title counts seats, so three anonymous players count as three. The last players are listed
  // only while the search is empty. With teams in use, automas are not offered among the missing
  // ones.
  return (
    <SideSheet
      title={texts.replaceText('items_selected', '%%games%%', seats.length)}
      action={<AddButton of="players" onAdd={addNew} />}
    >
      <SearchedList
        items={showsSelected ? seats.map(({ player }) => player) : sorted}
        find={findByName}
        order={playersSort}
        nothing={name =>
          showsSelected ? (
            <Message message={texts.text('empty_message')} />
          ) : (
            <OfferToAdd of="players" name={name} onAdd={addNew} />
          )
        }
        searchController={searchController}
        actions={[
          {
            icon: playersSort === 'NAME' ? 'format_list_numbered' : 'sort_by_alpha',
            label: texts.text(playersSort === 'NAME' ? 'sort_by_plays' : 'sort_by_name'),
            onPressed: model.changeSort,
          },
          showSelected,
        ]}
      >
        {found => (
          <>
            {showsSelected ? (
              seats.map((seat, index) => <div key={index}>{row(seat.player, seat)}</div>)
            ) : (
              <Candidates
                items={found}
                lastPlayers={typed === '' ? lastPlayers : []}
                missing={missingPlayers(
                  seats,
                  lastPlayers.filter(player => !useTeams || !player.isAutoma),
                )}
                addedId={addedId}
                onAdd={add}
                row={row}
              />
            )}
            {isLow && (
              <>
                {counters}
                {teamsSwitch}
              </>
            )}
          </>
        )}
      </SearchedList>
      <div className={css.controls}>
        {!isLow && (
          <div className={css.seats}>
            {useTeams && seats.every(seat => seat.team !== team) && (
              <Typography variant="small" component="p" className={css.hint}>
                {texts.replaceText('tap_team_msg', '%%NUMBER%%', team)}
              </Typography>
            )}
            {teamButtons}
            {counters}
          </div>
        )}
        <div className={css.end}>
          <div>{isLow ? teamButtons : teamsSwitch}</div>
          <OkBar isAdding={isAdding} onPressed={finish} />
        </div>
      </div>
    </SideSheet>
  );
}

/** The chosen players and their teams. */
function useSeating(lineup: Lineup, cooperative: boolean) {
  // Holds all seats, even those that are not in use while teams are on. The lineup is read for the
  // first render only.
  const [all, setSeats] = useState<readonly Seat[]>(() => toSeats(lineup));
  const [useTeams, setUseTeams] = useState(lineup.useTeams);
  /** The one into which a tap brings somebody. */
  const [team, setTeam] = useState(1);
  // The seats in use, derived and not stored. remove and tap find a seat in the full list by
  // identity, so this has to pass on the same objects: copies would leave both without effect.
  const seats = useTeams ? seatsInTeams(all) : all;
  const chosen = toLineup(seats, useTeams, lineup);
  // Compared with the lineup the dialog was given, instead of setting a flag at each change.
  // Somebody who is added and removed again therefore leaves no change behind.
  const isSame = isSameLineup(chosen, lineup);
  useAskBeforeLeaving(!isSame);

  // The updater works on the latest seats, so several calls in a row build on each other. The
  // current team is passed along even while teams are off.
  const add = (added: readonly PlayerState[]) => setSeats(now => addSeats(now, added, team));
  // Goes by identity and not by player, so that one of several anonymous seats can go while the
  // others stay.
  const remove = (seat: Seat) => setSeats(now => now.filter(each => each !== seat));
  return {
    seats,
    useTeams,
    team,
    setTeam,
    /** Undefined if nothing has changed. */
    chosen: isSame ? undefined : chosen,
    add,
    remove,

    changeUseTeams(value: boolean): void {
      setUseTeams(value);
      // Only switching teams on rearranges the seats; switching them off leaves the stored ones
      // untouched.
      if (value) setSeats(now => seatsForTeams(now, cooperative));
    },

    /** Brings the player into the team, or out of the play if they are in that team already. */
    tap(player: PlayerState, seat: Seat | undefined): void {
      // With team 2 current, somebody without a seat gets one in team 2, a seat in team 2 is
      // removed, and a seat in team 1 moves to team 2. Without teams, a tap on any seat removes
      // it, whatever team number it still carries.
      if (!seat) add([player]);
      else if (!useTeams || seat.team === team) remove(seat);
      else setSeats(now => now.map(each => (each === seat ? { player, team } : each)));
    },
  };
}

type CountersProps = {
  seating: ReturnType<typeof useSeating>;
  anonymous: PlayerState | null;
  automa: PlayerState | null;
};

/** Anonymous players and automas can take several seats. */
function Counters({
  seating: { seats, useTeams, team, add, remove },
  anonymous,
  automa,
}: CountersProps) {
  const texts = useTexts();
  const counter = (label: string, player: PlayerState | null) => {
    // With teams on, only the current team is counted: anonymous seats in teams 1, 1 and 2 give 2
    // while team 1 is current. If the player is null, no seat matches, so the count is 0 and
    // neither button does anything.
    const counted = seats.filter(
      seat => seat.player.id === player?.id && (!useTeams || seat.team === team),
    );
    // Removing takes the first of the counted seats, so with teams on, other teams keep theirs.
    return (
      <PlayerCounter
        label={label}
        count={counted.length}
        onAdd={() => player && add([player])}
        onRemove={() => counted[0] && remove(counted[0])}
      />
    );
  };
  // Automas have no counter while teams are on, just as they are then not offered among the
  // missing players.
  return (
    <div className={css.counters}>
      {counter(texts.text('anonymous_players'), anonymous)}
      {!useTeams && counter(texts.text('automa_players'), automa)}
    </div>
  );
}
