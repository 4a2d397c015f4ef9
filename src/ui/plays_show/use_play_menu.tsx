/*
 * Builds the menu of a play's page and carries out its actions, from choosing players to deleting
 * the play. Each action goes through the page's model; this hook adds the questions before it and
 * the messages after it. Choosing players is the longest path: the dialog calls back for approval,
 * which settles who inherits results and which scores change, and then the model gets the outcome.
 * A timer next to it watches for plays that do not reach BGG and marks the matching menu item.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { showGenericErrorSnackbar, showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { getStandingsBySeat } from '#/statistics/standings';
import { askForHeirs } from '#/ui/plays_show/ask_for_heirs';
import {
  getChangedScores,
  giveToHeirs,
  type Heirs,
  keepArrived,
} from '#/ui/plays_show/viewmodels/change_lineup';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { askToDeletePlay } from '#/ui/widgets/dialog/ask_to_delete';
import { showRecordItem } from '#/ui/widgets/dialog/show_text';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { FortuneWheelDialog } from '#/ui/widgets/players/fortune_wheel_dialog';
import { PlayersWithTeamsDialog } from '#/ui/widgets/players/players_with_teams_dialog';
import type { Lineup } from '#/ui/widgets/players/viewmodels/seats';

export function usePlayMenu(model: PlayShowModel) {
  const app = useApp();
  const { navigator, texts } = app;
  const close = useClose();
  const isMissingOnBgg = useMissingOnBgg(model);
  const { play, logged, test } = model;

  const selectPlayers = async () => {
    if (!play) return;
    const useTeams = PlayState.isUseTeams(play);
    const lineup = {
      useTeams,
      players: play.players.map(({ player }) => player),
      teams: useTeams ? PlayState.getTeamsState(play) : PlayState.getTeamsStateForceTeam1(play),
    };
    // `accept` fills these two while the dialog is open, and they are read after it has closed.
    // The dialog's own answer serves just as a yes, because it does not contain what `accept`
    // added to the choice.
    let heirs: Heirs = new Map();
    let accepted: Lineup = lineup;
    const accept = async (chosen: Lineup) => {
      // Read from the store at this moment, since `play` dates from when the selection began and
      // other players may have joined in between.
      const now = app.store.getState().currentPlay.play ?? play;
      accepted = keepArrived(chosen, play.players, now.players);
      const answers = await askForHeirs(app, now, accepted);
      // Without answers about the heirs, the choice is refused and nothing is changed.
      if (!answers) return false;
      heirs = answers;
      // The heirs must have their results before the scores are compared. Otherwise a score that
      // is handed on would be listed as a change.
      const players = giveToHeirs(now.players, heirs);
      const scores = getChangedScores({ ...now, players }, accepted).map(
        ({ player, before, after }) =>
          `${PlayerState.getName(texts, player)}: ${before ?? '–'} → ${after ?? '–'}`,
      );
      // No score changes, so the question is skipped.
      if (scores.length === 0) return true;
      const isWanted = await navigator.push(SimpleAlertDialog, {
        icon: 'groups',
        title: texts.text('team_scores_title'),
        message: texts.replaceText('team_scores_msg', '%%SCORES%%', scores.join('\n')),
      });
      // Closing the question without an answer counts as a no.
      return isWanted ?? false;
    };
    const { cooperative } = play.game;
    const chosen = await navigator.push(PlayersWithTeamsDialog, { lineup, cooperative, accept });
    if (chosen) await model.onChangePlayersAndTeams(accepted, heirs);
  };

  const repeat = async () => {
    // Has to be taken before the wait, so that a user who went elsewhere during the copying is not
    // pulled over to the new play.
    const isWanted = stillHere(app);
    const copy = await model.repeatPlay();
    // The model's undefined ends this silently, whereas another empty answer is shown as an error.
    if (copy === undefined) return;
    if (!copy) return showGenericErrorSnackbar(app);
    showSnackbar(app, texts.text('play_saved'));
    if (isWanted()) navigator.replace('/play', copy);
  };

  const drawStartPlayer = () => {
    if (!play) return;
    // With a single standing of four players, the wheel gets four contenders, each with `team`
    // null, so the draw marks one person.
    const standings = getStandingsBySeat(play);
    // If everybody plays against the game, the wheel chooses one of the players, not a team.
    const contenders =
      standings.length > 1 ? standings : play.players.map(result => ({ result, team: null }));
    void navigator.push(FortuneWheelDialog, {
      contenders,
      onDrawn: contender => void model.onChangeResult(contender, { startPlayer: true }),
    });
  };

  const deletePlay = async () => {
    if (!play || !(await askToDeletePlay(app, play))) return;
    // Not awaited: the page closes right after the user has agreed.
    void model.onDeletePlay();
    close();
  };

  const updateInBgg = async () => {
    const problem = await model.onUpdateInBGG();
    // There are three outcomes: undefined says nothing, null reports success, and a text key is
    // shown as an error.
    if (problem === undefined) return;
    showSnackbar(app, texts.text(problem ?? 'play_synced'), { error: problem !== null });
  };

  // The entries depend on the play: the record appears in test mode, the BGG update for a logged
  // play, and the draw from two players on.
  const items: AnimatedButtonContent[] = [
    ...(test && play ? [showRecordItem(app, () => PlayState.toString(play))] : []),
    ...(logged
      ? [
          {
            label: texts.text('update_in_bgg'),
            icon: 'refresh',
            warning: isMissingOnBgg,
            onPressed: updateInBgg,
          } as const,
        ]
      : []),
    { label: texts.text('delete'), icon: 'delete', onPressed: deletePlay },
    ...((play?.players.length ?? 0) > 1
      ? [{ label: texts.text('start_player'), icon: 'rule', onPressed: drawStartPlayer } as const]
      : []),
    { label: texts.text('repeat_play'), icon: 'replay', onPressed: repeat },
    { label: texts.text('select_players'), icon: 'groups', onPressed: selectPlayers },
  ];
  return { items, selectPlayers };
}

/** How long a new play may take to get to BGG. */
const patience = 10_000;

/**
 * Tells the user when a play has not reached BGG, which takes a moment after it was logged. Only one
 * that will not get there by itself is worth a warning.
 */
function useMissingOnBgg({ play, isMissingOnBgg, whyMissingOnBgg }: PlayShowModel): boolean {
  const app = useApp();
  // Holds the id of the late play instead of a flag, so the warning does not spill over to another
  // play.
  const [lateId, setLateId] = useState<number | null>(null);
  const id = isMissingOnBgg && play ? play.id : null;
  // An effect event sees the values of the latest render without being a dependency of the effect.
  // As a dependency, it would restart the wait on each render.
  const warn = useEffectEvent(async () => {
    const { text, isProblem } = await whyMissingOnBgg();
    if (isProblem) setLateId(id);
    // Comes after `setLateId`, so the menu item carries its warning even when the message is held
    // back.
    if (app.visibility.isCovered) return;
    showSnackbar(app, text, isProblem ? { error: true, icon: 'warning' } : {});
  });
  // If the play arrives within the ten seconds, `id` turns null and the cleanup cancels the timer.
  // Another play starts a new wait, and leaving the page ends it.
  useEffect(() => {
    if (id === null) return;
    const timer = setTimeout(warn, patience);
    return () => clearTimeout(timer);
  }, [id]);
  // Turns false by itself once the play has arrived, without resetting `lateId`.
  return id !== null && id === lateId;
}
