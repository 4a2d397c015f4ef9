import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { CampaignState } from '#/models/campaign_state';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import { CampaignShowContainer } from '#/ui/campaigns/campaign_show_container';
import { CampaignShowContainerViewModel } from '#/ui/campaigns/viewmodels/campaign_show_container_view_model';
import { askToLeaveOut } from '#/ui/widgets/competition/ask_to_leave_out';
import { openCreatedPlay } from '#/ui/widgets/competition/open_created_play';
import { askToDeleteFromPlays } from '#/ui/widgets/dialog/ask_to_delete';
import { showRecordItem } from '#/ui/widgets/dialog/show_text';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';
import { PlaysMultiSelectDialog } from '#/ui/widgets/plays/plays_multi_select_dialog';

/** The page of one campaign, with the menu of what can be done. */
export function CampaignShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(CampaignShowContainerViewModel);
  const { campaign } = model;
  if (!campaign) return null;
  const { completed } = campaign;

  const choosePlayers = async () => {
    const selectedIds = campaign.players.map(({ player }) => player.id);
    const players = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
    if (!players) return;
    const leaving = campaign.players.flatMap(({ player, score, winner }) =>
      (winner || score !== null) && players.every(({ id }) => id !== player.id)
        ? { name: PlayerState.getName(texts, player) }
        : [],
    );
    if (await askToLeaveOut(app, leaving, 'campaign_players_out_msg')) {
      await model.setPlayers(campaign, players);
    }
  };
  const addPlays = async () => {
    const plays = await model.getOtherPlays(campaign);
    const chosen = await navigator.push(PlaysMultiSelectDialog, { plays });
    if (chosen) await model.addPlays(campaign, chosen);
  };
  const rename = async () => {
    const name = await navigator.push(EditTextDialog, {
      icon: ResIcons.campaign,
      message: texts.text('name_challenge'),
      defaultName: campaign.name,
    });
    if (name?.trim()) await model.rename(campaign, name);
  };
  const deleteCampaign = async () => {
    if (!(await askToDeleteFromPlays(app, 'campaignId', campaign))) return;
    void model.deleteCampaign(campaign);
    navigator.pop();
  };
  const items: readonly AnimatedButtonContent[] = [
    ...(model.test ? [showRecordItem(app, () => CampaignState.toString(campaign))] : []),
    ...(completed
      ? []
      : [
          {
            label: texts.text('create_play'),
            icon: 'add',
            onPressed: () => openCreatedPlay(app, () => model.createPlay(campaign)),
          } as const,
        ]),
    { label: texts.text('select_players'), icon: 'groups', onPressed: choosePlayers },
    { label: texts.text('add_plays'), icon: 'playlist_add', onPressed: addPlays },
    { label: texts.text('edit'), icon: 'edit', onPressed: rename },
    { label: texts.text('delete'), icon: 'delete', onPressed: deleteCampaign },
    {
      label: texts.text(completed ? 'unmark_as_completed' : 'mark_as_completed'),
      icon: completed ? 'replay' : 'check',
      onPressed: () => void model.toggleCompleted(campaign),
    },
  ];
  return (
    <CampaignShowContainer
      campaign={campaign}
      model={model}
      onAddPlayers={choosePlayers}
      menu={items}
    />
  );
}

CampaignShowScreen.reads = CampaignShowContainerViewModel.reads;
