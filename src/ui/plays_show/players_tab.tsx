/*
 * Lists the standings of a play with the tools for entering results above them and the play's
 * custom fields below. Taps on a row lead to a dialog, to the score sheet or straight to a change
 * of the winner. Stored changes go through the model inside changeResults, which the page
 * supplies, so that it can react to them. Nothing is kept in local state: the list is worked out
 * anew from the play at each render.
 */
import { useApp } from '#/app/app';
import { PlayState } from '#/models/play_state';
import type { IconName } from '#/res/res_icons';
import { getStandings, hasResults, type Standing } from '#/statistics/standings';
import { openFinalScoring } from '#/ui/final_scoring/open_final_scoring';
import { getIcon, goToScreen } from '#/ui/mini_apps/open_mini_app';
import { PlayerPlayDialog } from '#/ui/plays_show/player_play_dialog';
import { PlayerShowItem } from '#/ui/plays_show/player_show_item';
import css from '#/ui/plays_show/players_tab.module.css';
import { TeamPlayerPlayDialog } from '#/ui/plays_show/team_player_play_dialog';
import { TeamShowItem } from '#/ui/plays_show/team_show_item';
import type { ChangeResults } from '#/ui/plays_show/use_reactions';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Message } from '#/ui/widgets/frames/message';
import { OwnFields } from '#/ui/widgets/inputs/own_fields';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  play: PlayState;
  model: PlayShowModel;
  changeResults: ChangeResults;
  /** Begins with the one given. */
  enterScores: (first: Standing) => void;
};

/** The players and their results, the best first. */
export function PlayersTab({ play, model, changeResults, enterScores }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const { extraDataForPlayer, finalScoringCategories, miniApps, onChangeResult } = model;
  const standings = getStandings(play);
  // A winner that is null counts like false here. One player marked as winner is enough to make
  // this false, and then places can be shown.
  const isLost = PlayState.isAgainstGame(play) && play.players.every(({ winner }) => !winner);
  // There is no first place if one person plays alone, or if all lose against the game.
  const hasPlaces = hasResults(play) && standings.length > 1 && !isLost;

  // The dialog only collects changes and is opened outside changeResults; just the storing runs
  // inside it. A cancelled dialog gives no changes, and then changeResults is not called.
  const edit = async (standing: Standing) => {
    const { team, result } = standing;
    // A team has its own dialog, which gets the team along with the result. Both answers go to
    // onChangeResult with the standing, which tells whom they concern.
    const changes = team
      ? await navigator.push(TeamPlayerPlayDialog, { team, result })
      : await navigator.push(PlayerPlayDialog, { result });
    if (changes) await changeResults(() => onChangeResult(standing, changes));
  };

  const isEmpty = play.players.length === 0;
  // The score sheet needs both categories to score and somebody to score for, while the other
  // tools are offered without players too.
  const hasScoreSheet = finalScoringCategories.length > 0 && !isEmpty;
  // False when there is no tool at all, which React renders as nothing, so no empty row appears.
  const tools = (hasScoreSheet || miniApps.length > 0) && (
    <li className={css.tools}>
      {hasScoreSheet && (
        <ToolButton icon="score" onPressed={() => changeResults(() => openFinalScoring(app), true)}>
          {texts.text('final_scoring')}
        </ToolButton>
      )}
      {miniApps.map(tool => (
        <ToolButton
          key={tool.id}
          icon={getIcon(tool)}
          onPressed={() =>
            goToScreen(tool, route => void changeResults(() => navigator.push(route)))
          }
        >
          {texts.translateText(`%%${tool.name}%%`)}
        </ToolButton>
      ))}
    </li>
  );

  // The tools get a list of their own here, because they are list items and the message is not.
  if (isEmpty) {
    return (
      <>
        {tools && <List>{tools}</List>}
        <Message message={texts.text('empty_players_message')} />
      </>
    );
  }
  return (
    <List>
      {tools}
      {standings.map(standing => {
        const { result, team } = standing;
        // Shared by both kinds of row. A tap on the winner mark sends only that one field, so the
        // score and the other facts are not part of the change.
        const taps = {
          hasPlace: hasPlaces,
          onTap: () => edit(standing),
          onWinnerTap: (winner: boolean) =>
            changeResults(() => onChangeResult(standing, { winner })),
          // Opens the score sheet at this row, even if it already has a score.
          onScoreTap: () => enterScores(standing),
        };
        // Only single players show custom fields. A field must belong to this player, be meant for
        // the list and have a value: a general entry, whose playerId is null, drops out at the
        // first test, and an empty value at the last.
        return team ? (
          <TeamShowItem key={standing.key} standing={standing} team={team} {...taps} />
        ) : (
          <PlayerShowItem
            key={standing.key}
            standing={standing}
            extraData={extraDataForPlayer.filter(
              ({ playerId, infoInListForPlayers, value }) =>
                playerId === result.id && infoInListForPlayers && value,
            )}
            {...taps}
          />
        );
      })}
      <OwnFields
        fields={model.extraDataForPlay.filter(field => field.infoInListForPlayers)}
        onChanged={model.onSaveExtraDataForPlay}
      />
    </List>
  );
}

type ToolProps = { icon: IconName; onPressed: () => void; children: string };

/** Opens a tool for entering results. */
const ToolButton = ({ icon, onPressed, children }: ToolProps) => (
  <Button color="inherit" startIcon={<Icon name={icon} />} onClick={onPressed} className={css.tool}>
    {children}
  </Button>
);
