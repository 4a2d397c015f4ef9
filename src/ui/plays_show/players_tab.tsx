import { Box, Button, List } from '@mui/material';
import { useApp } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { openFinalScoring } from '#/ui/final_scoring/open_final_scoring';
import { PlayerPlayDialog } from '#/ui/plays_show/player_play_dialog';
import { PlayerShowItem } from '#/ui/plays_show/player_show_item';
import { ScoresSheet } from '#/ui/plays_show/scores_sheet';
import { TeamPlayerPlayDialog } from '#/ui/plays_show/team_player_play_dialog';
import { TeamShowItem } from '#/ui/plays_show/team_show_item';
import type { ChangeResults } from '#/ui/plays_show/use_reactions';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { getStandings, hasResults, type Standing } from '#/ui/plays_show/viewmodels/standings';
import { Icon } from '#/ui/widgets/icon';
import { Message } from '#/ui/widgets/message';
import { OwnFields } from '#/ui/widgets/own_fields';

type Props = {
  play: PlayState;
  model: PlayShowModel;
  changeResults: ChangeResults;
  onSelectPlayers: () => void;
};

/** Who played and how they did, the best first. */
export function PlayersTab({ play, model, changeResults, onSelectPlayers }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const { extraDataForPlayer, finalScoringCategories, onChangeResult } = model;
  const hasPlace = hasResults(play);

  const edit = async (standing: Standing) => {
    const { team, result } = standing;
    const changes = team
      ? await navigator.push(TeamPlayerPlayDialog, { team, result })
      : await navigator.push(PlayerPlayDialog, { result });
    if (changes) await changeResults(() => onChangeResult(standing, changes));
  };

  const enterScores = (first: Standing | null) =>
    changeResults(() => navigator.push(ScoresSheet, { first: first?.key ?? null }));

  if (play.players.length === 0) {
    return (
      <Message message={texts.text('empty_players_message')}>
        <Button variant="contained" onClick={onSelectPlayers}>
          {texts.text('select_players')}
        </Button>
      </Message>
    );
  }
  return (
    <List>
      {finalScoringCategories.length > 0 && (
        <Box component="li" sx={{ display: 'flex', px: 2, pb: 1 }}>
          <Button
            color="inherit"
            startIcon={<Icon name="score" />}
            onClick={() => changeResults(() => openFinalScoring(app))}
            sx={{ minHeight: 48, px: 2, borderRadius: 6, bgcolor: 'action.selected' }}
          >
            {texts.text('final_scoring')}
          </Button>
        </Box>
      )}
      {getStandings(play).map(standing => {
        const { result, team } = standing;
        const taps = {
          hasPlace,
          onTap: () => edit(standing),
          onWinnerTap: (winner: boolean) =>
            changeResults(() => onChangeResult(standing, { winner })),
          onScoreTap: () => enterScores(standing),
        };
        return team ? (
          <TeamShowItem key={standing.key} standing={standing} team={team} {...taps} />
        ) : (
          <PlayerShowItem
            key={standing.key}
            standing={standing}
            extraData={extraDataForPlayer.filter(
              data => data.playerId === result.id && data.infoInListForPlayers,
            )}
            {...taps}
          />
        );
      })}
      {!hasPlace && (
        <Box component="li" sx={{ display: 'grid', justifyContent: 'center', p: 2 }}>
          <Button
            variant="contained"
            startIcon={<Icon name="dialpad" />}
            onClick={() => enterScores(null)}
            sx={{ minHeight: 48, borderRadius: 6, px: 3 }}
          >
            {texts.text('enter_scores')}
          </Button>
        </Box>
      )}
      <OwnFields
        fields={model.extraDataForPlay.filter(field => field.infoInListForPlayers)}
        onChanged={model.onSaveExtraDataForPlay}
      />
    </List>
  );
}
