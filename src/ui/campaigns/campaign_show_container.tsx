import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { getQuantityPlays } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { CampaignState } from '#/models/campaign_state';
import { GameState } from '#/models/game_state';
import { getPlayerPositions } from '#/statistics/players_plays_state_list';
import { hasResults } from '#/statistics/standings';
import { PlayerCampaignDialog } from '#/ui/campaigns/player_campaign_dialog';
import type { CampaignShowModel } from '#/ui/campaigns/viewmodels/campaign_show_container_view_model';
import { openGame } from '#/ui/game_show/open_game';
import { CompetitionPage, ShareButton } from '#/ui/widgets/competition/competition_page';
import { ShareStandingsDialog } from '#/ui/widgets/competition/share_standings_dialog';
import { StandingItem } from '#/ui/widgets/competition/standing_item';
import { NoPlayers } from '#/ui/widgets/competition/standings_tab';
import { List } from '#/ui/widgets/elements/list';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { GameHeader, getHeaderColor } from '#/ui/widgets/games/game_header';

type Props = {
  campaign: CampaignState;
  model: CampaignShowModel;
  onAddPlayers: () => void;
  menu: readonly AnimatedButtonContent[];
};

/** A campaign: how everybody does, and the evenings so far. */
export function CampaignShowContainer({ campaign, model, onAddPlayers, menu }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const theme = useTheme();
  const { game, name, completed } = campaign;
  const standings = getPlayerPositions(campaign.players, game.calculateWinner);
  const isOpen = !hasResults(campaign);
  const share = () =>
    navigator.push(ShareStandingsDialog, {
      text: CampaignState.getShareText(texts, campaign, isOpen ? [] : standings, model.me),
      podium: {
        games: [game],
        title: noInfoIfIsEmpty(texts, name),
        subtitle: texts.replaceText('count_plays', '0', getQuantityPlays(model.plays ?? [])),
        standings: standings.map(({ player: { player, score }, position }) => ({
          player,
          score,
          position,
        })),
        isUndecided: isOpen,
      },
    });
  return (
    <CompetitionPage
      color={GameState.getMutedColorByTheme(game, theme)}
      headerColor={getHeaderColor(game, theme)}
      header={
        <GameHeader
          game={game}
          title={noInfoIfIsEmpty(texts, name)}
          onTap={() => openGame(app, game)}
          tapLabel={game.name}
          actions={completed && <ShareButton onPressed={share} />}
        />
      }
      menu={menu}
      name={name}
      subtitle={[
        texts.text(completed ? 'campaign_completed' : 'no_completed'),
        CampaignState.getSubtitle(texts, campaign),
      ]
        .filter(Boolean)
        .join(' | ')}
      plays={model.plays}
      images={model.images}
      standings={
        standings.length === 0 ? (
          <NoPlayers onAddPlayers={onAddPlayers} />
        ) : (
          <List component="ol">
            {standings.map(({ player: result, position }) => (
              <StandingItem
                key={result.player.id}
                player={result.player}
                position={isOpen ? null : position}
                score={result.score}
                winner={result.winner}
                onWinner={() => model.saveResult(result, { winner: !result.winner })}
                onTap={async () => {
                  const changed = await navigator.push(PlayerCampaignDialog, { result });
                  if (changed) await model.saveResult(result, changed);
                }}
              />
            ))}
          </List>
        )
      }
    />
  );
}
