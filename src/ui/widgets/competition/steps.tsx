/*
 * Builds wizard steps as plain objects: a title, a subtitle that sums up the present choice, and
 * the content that edits it. The builders hold no state and are no components, so they are given
 * the texts and report changes through callbacks; the form must build a step again for its
 * subtitle to follow. GamesStep and PlayersStep are components because they need hooks to reach
 * the navigator for their dialogs.
 */
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { StoredGame } from '#/models/game_state';
import { PlayerState } from '#/models/player_state';
import { CategorizedGames } from '#/ui/widgets/competition/games_tab';
import { Stack } from '#/ui/widgets/elements/box';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';
import { LocationStep } from '#/ui/widgets/wizard/location_step';
import { StepButton } from '#/ui/widgets/wizard/step_button';
import { StepRow } from '#/ui/widgets/wizard/step_row';
import type { Step } from '#/ui/widgets/wizard/steps';

/*
 * The steps that the forms of leagues, campaigns and game nights have in common.
 */

type Texts = BoardGamesLocalizations;

type Name = { name: string; onName: (name: string) => void };

/** `more` is shown below the name. */
export const nameStep = (texts: Texts, { name, onName }: Name, more?: ReactNode): Step => ({
  title: texts.text('name_challenge'),
  subtitle: name || texts.text('no_name_yet'),
  content: (
    <Stack spacing={3}>
      <LabeledField label={texts.text('name_challenge')} value={name} onChanged={onName} />
      {more}
    </Stack>
  ),
});

/**
 * The form owns `games`; `onGames` is handed the complete new list, not the difference.
 */
type Games = {
  games: readonly StoredGame[];
  complexGames: readonly ComplexGameState[];
  onGames: (games: readonly StoredGame[]) => void;
};

export const gamesStep = (texts: Texts, model: Games): Step => ({
  title: texts.text('games'),
  subtitle: texts.replaceText('count_games', '0', model.games.length),
  content: <GamesStep {...model} />,
});

function GamesStep({ games, complexGames, onGames }: Games) {
  const { navigator, texts } = useApp();
  // The dialog starts from the games chosen so far, so its result replaces the list instead of
  // being added to it.
  const choose = async () => {
    const selectedIds = games.map(({ id }) => id);
    const chosen = await navigator.push(GamesMultiSelectDialog, { selectedIds, searchInBGG: true });
    // No result leaves the games as they are. An empty array is truthy, so a choice of no games
    // still gets through and clears the list.
    if (chosen) onGames(chosen);
  };
  return (
    <Stack spacing={1}>
      <StepButton
        filled={games.length === 0}
        text={texts.text('select_games')}
        onPressed={choose}
      />
      <CategorizedGames games={games} complexGames={complexGames} />
    </Stack>
  );
}

/**
 * The same contract as for games: the callback gets the whole list.
 */
type Players = {
  players: readonly PlayerState[];
  onPlayers: (players: readonly PlayerState[]) => void;
};

export const playersStep = (texts: Texts, model: Players): Step => ({
  title: texts.text('players'),
  subtitle: texts.replaceText('players_in_play', '0', model.players.length),
  content: <PlayersStep {...model} />,
});

function PlayersStep({ players, onPlayers }: Players) {
  const { navigator, texts } = useApp();

  const choose = async () => {
    // Only ids go to the dialog, but whole players come back, which the rows below need for names
    // and avatars.
    const selectedIds = players.map(({ id }) => id);
    const chosen = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
    // As with the games, an empty choice is passed on and only a missing one is ignored.
    if (chosen) onPlayers(chosen);
  };
  return (
    <>
      <StepButton
        filled={players.length === 0}
        text={texts.text('select_players')}
        onPressed={choose}
      />
      {players.map(player => (
        <StepRow
          key={player.id}
          title={noInfoIfIsEmpty(texts, PlayerState.getName(texts, player))}
          leading={
            <PlayerAvatar player={player} size={42} borderColor="var(--text)" borderWidth={1} />
          }
        />
      ))}
    </>
  );
}

/**
 * The model's type is taken from LocationStep's own props, so a prop added there is asked for here
 * too. The subtitle tells a chosen location without a name from no location at all.
 */
export const locationStep = (texts: Texts, model: Parameters<typeof LocationStep>[0]): Step => ({
  title: texts.text('location'),
  subtitle: model.location
    ? noInfoIfIsEmpty(texts, model.location.name)
    : texts.text('no_selected'),
  content: <LocationStep {...model} />,
});
