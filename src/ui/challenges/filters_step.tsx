/*
 * Shows the filters of a challenge as rows, each with a summary of what is chosen, and opens the
 * matching dialog on a tap. The dialogs start from the selection in the form, and their results go
 * back through the callbacks of the model; nothing is kept here. The region decides which rows
 * exist besides games and number of players. Where chosen items were deleted, the gone part of the
 * form changes the summary, raises a signal and puts a question before the dialog. The text
 * functions for games and players also serve as a subtitle elsewhere.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import { ChallengesNewState, type GoneFilters } from '#/models/challenges_new_state';
import { type IconName, ResIcons } from '#/res/res_icons';
import css from '#/ui/challenges/filters_step.module.css';
import type { ChallengesNewModel } from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';
import { NumberMultiSelectDialog } from '#/ui/widgets/inputs/number_multi_select_dialog';
import { LocationsMultiSelectDialog } from '#/ui/widgets/locations/locations_multi_select_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { IconWithSignal } from '#/ui/widgets/pictures/icon_with_signal';
import { PlayersBGGMultiSelectDialog } from '#/ui/widgets/players/players_bgg_multi_select_dialog';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';

/**
 * The form keeps whole items, while the selection dialogs for games, local players and locations
 * take ids.
 */
const idsOf = (items: readonly Readonly<{ id: number }>[]) => items.map(({ id }) => id);
const namesOf = (items: readonly Readonly<{ name: string }>[]) =>
  items.map(({ name }) => name).join(', ');

/**
 * The checks run in order of urgency: deleted items first, then an empty selection, then the
 * count. With two games selected and a maximum of five, the text receives 2 and 5; with a maximum
 * of 0 it names the count alone.
 */
export function getGamesText(texts: BoardGamesLocalizations, form: ChallengesNewState): string {
  const { length } = form.gamesSelected;
  const max = ChallengesNewState.getMaxGames(form);
  if (form.gone.gamesFilter) return texts.text('deleted_choose_again');
  if (length === 0) {
    // Reaching a score needs a game, so an empty selection asks for one here instead of allowing
    // any.
    return texts.text(form.challengeType === 'REACH_SCORE' ? 'select_game' : 'any_game');
  }
  return max > 0
    ? texts.replaceSomeText('items_selected_of_max', { '%%games%%': length, '%%max%%': max })
    : texts.replaceText('count_games', '0', length);
}

export function getPlayersText(texts: BoardGamesLocalizations, form: ChallengesNewState): string {
  const { challengeRegion, playersSelected, playersBGGSelected } = form;
  // Local players and BGG players are kept in separate lists. Only the LOCAL region counts the
  // first; the other regions count the names in the second.
  const { length } = challengeRegion === 'LOCAL' ? playersSelected : playersBGGSelected;
  if (form.gone.playersLocalIds) return texts.text('deleted_choose_again');
  return length === 0 ? texts.text('any_player') : texts.replaceText('count_players', '0', length);
}

function getLocationsText(
  texts: BoardGamesLocalizations,
  { locationsSelected: { length }, gone }: ChallengesNewState,
): string {
  // This check comes before the count, because a deleted filter with an empty selection would
  // otherwise read as any location.
  if (gone.locationsLocalIds) return texts.text('deleted_choose_again');
  return length === 0
    ? texts.text('any_location')
    : texts.replaceText('count_locations', '0', length);
}

/** Limits the challenge to some games, players or locations. An empty choice allows all. */
export function FiltersStep({ form, ...model }: ChallengesNewModel) {
  const { navigator, texts } = useApp();
  const { challengeType, challengeRegion, gamesSelected, playersSelected, gone } = form;
  // This type takes no filters, so a short text replaces all the rows.
  if (challengeType === 'NEXT_H_INDEX') {
    return <Typography variant="normal">{texts.text('no_info_for_challenge')}</Typography>;
  }
  const { playersBGGSelected, numberOfPlayersSelected, locationsSelected, limitUserPublic } = form;

  /**
   * If all chosen items were deleted, the sheet has nothing to untick. So first ask whether any item will do.
   */
  const wantsAny = async (filter: keyof GoneFilters, any: TextKey, some: TextKey) => {
    // There are three outcomes, and callers must tell them apart. False goes on to the selection
    // dialog, true clears the filter, and null means the user backed out and nothing may change.
    // If nothing was deleted, the answer is false without a question.
    if (!gone[filter]) return false;
    const items = [texts.text(any), texts.text(some)];
    const position = await navigator.push(SelectListDialog, { items });
    // The list holds the any entry at position 0 and the some entry at position 1, so 0 becomes
    // true and 1 becomes false.
    return position === null ? null : position === 0;
  };
  const chooseGames = async () => {
    // For REACH_SCORE the expression is false at once: any game is not a valid answer there, so
    // the selection dialog opens without the question.
    const any =
      challengeType !== 'REACH_SCORE' &&
      (await wantsAny('gamesFilter', 'any_game', 'select_games'));
    if (any) model.onGames([]);
    // Comparing with false matters, because null has to stop here as well. A plain test for a
    // falsy value would open the dialog after the user backed out.
    if (any !== false) return;
    const games = await navigator.push(GamesMultiSelectDialog, {
      selectedIds: idsOf(gamesSelected),
      max: ChallengesNewState.getMaxGames(form),
    });
    // An empty array is truthy, so a result with nothing ticked still reaches the model; only a
    // dialog left without a result is ignored.
    if (games) model.onGames(games);
  };
  const choosePlayers = async () => {
    const any = await wantsAny('playersLocalIds', 'any_player', 'select_players');
    if (any) model.onPlayers([]);
    if (any !== false) return;
    const selectedIds = idsOf(playersSelected);
    const players = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
    if (players) model.onPlayers(players);
  };
  const chooseBggPlayers = async () => {
    // BGG players are identified by name, so the list goes in as it is, with no ids to extract and
    // no question about deleted ones.
    const names = await navigator.push(PlayersBGGMultiSelectDialog, { names: playersBGGSelected });
    if (names) model.onBggPlayers(names);
  };
  const chooseNumbers = async () => {
    // The choices run from 1 to 20, as index 0 becomes 1 and index 19 becomes 20.
    const numbers = await navigator.push(NumberMultiSelectDialog, {
      title: texts.text('number_of_players'),
      numbers: Array.from({ length: 20 }, (_, index) => index + 1),
      selected: numberOfPlayersSelected,
    });
    if (numbers) model.onNumberOfPlayers(numbers);
  };
  const chooseLocations = async () => {
    // Works like the choice of players: clear on true, stop on null, and open the dialog only on
    // false.
    const any = await wantsAny('locationsLocalIds', 'any_location', 'select_location');
    if (any) model.onLocations([]);
    if (any !== false) return;
    const selectedIds = idsOf(locationsSelected);
    const locations = await navigator.push(LocationsMultiSelectDialog, { selectedIds });
    if (locations) model.onLocations(locations);
  };
  const chooseLimit = async () => {
    const limit = await navigator.push(EditNumberDialog, {
      label: texts.text('limit_public_player_to'),
      value: limitUserPublic,
    });
    // Zero stands for no limit and is a valid answer, so the test is against null. A test for
    // truthiness would make it impossible to remove a limit.
    if (limit !== null) model.onLimit(limit);
  };

  // LOCAL adds rows for players and locations, FRIENDS one for BGG players, and PUBLIC one for the
  // limit. The games row also signals when the selected games do not fit the challenge, not just
  // when some were deleted.
  return (
    <div className={css.filters}>
      <Filter
        icon={ResIcons.games}
        signal={gone.gamesFilter !== null || !ChallengesNewState.hasFittingGames(form)}
        title={getGamesText(texts, form)}
        chosen={namesOf(gamesSelected)}
        onTap={chooseGames}
      />
      {challengeRegion === 'LOCAL' && (
        <Filter
          icon={ResIcons.players}
          signal={gone.playersLocalIds !== null}
          title={getPlayersText(texts, form)}
          chosen={namesOf(playersSelected)}
          onTap={choosePlayers}
        />
      )}
      {challengeRegion === 'FRIENDS' && (
        <Filter
          icon={ResIcons.players}
          signal={playersBGGSelected.length === 0}
          title={getPlayersText(texts, form)}
          chosen={playersBGGSelected.join(', ')}
          onTap={chooseBggPlayers}
        />
      )}
      <Filter
        icon="format_list_numbered"
        title={texts.text(
          numberOfPlayersSelected.length === 0 ? 'any_count_player' : 'number_of_players',
        )}
        chosen={numberOfPlayersSelected.join(', ')}
        onTap={chooseNumbers}
      />
      {challengeRegion === 'LOCAL' && (
        <Filter
          icon={ResIcons.location}
          signal={gone.locationsLocalIds !== null}
          title={getLocationsText(texts, form)}
          chosen={namesOf(locationsSelected)}
          onTap={chooseLocations}
        />
      )}
      {challengeRegion === 'PUBLIC' && (
        <Filter
          icon="group_add"
          title={
            limitUserPublic === 0
              ? texts.text('no_limit_public_player')
              : texts.replaceText('limit_public_player', '%%number%%', limitUserPublic)
          }
          chosen=""
          onTap={chooseLimit}
        />
      )}
    </div>
  );
}

type FilterProps = {
  icon: IconName;
  /** Something has to be chosen here. */
  signal?: boolean;
  title: string;
  /**
   * The chosen items as one line of text. An empty string leaves the second line out of the row.
   */
  chosen: string;
  onTap: () => void;
};

const Filter = ({ icon, signal = false, title, chosen, onTap }: FilterProps) => (
  <ListItemButton onClick={onTap} className={css.filter}>
    <IconWithSignal icon={icon} signal={signal} />
    <div className="texts">
      <Typography variant="headline5" component="div">
        {title}
      </Typography>
      {chosen && (
        <Typography variant="small" component="div" className={clsx('twoLines', css.chosen)}>
          {chosen}
        </Typography>
      )}
    </div>
    <Icon name="edit" size={20} />
  </ListItemButton>
);
