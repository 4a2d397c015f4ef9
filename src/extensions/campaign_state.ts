/*
 * Builds the text with which the owner of the device shares a campaign. The owner's place among
 * the given positions decides between the message for a win and the one for having played, and
 * only a win passes a score on.
 */
import type { PlayerCampaignPosition } from '#/extensions/campaign_state_list';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { CampaignState } from '#/models/campaign_state';
import type { PlayerState } from '#/models/player_state';

export function getShareText(
  texts: BoardGamesLocalizations,
  campaign: CampaignState,
  positions: readonly PlayerCampaignPosition[],
  owner: PlayerState | null,
): string {
  // Without an owner the compared id is undefined, so no position matches and the campaign counts
  // as played, not won.
  const result = positions.find(({ player }) => player.player.id === owner?.id);
  const won = result?.position === 1;
  const message = won ? 'share_campaign_won_msg' : 'share_campaign_played_msg';
  return shareText(
    texts,
    texts.replaceText(message, '%%NAME%%', campaign.name),
    won ? result.player.score : null,
  );
}
