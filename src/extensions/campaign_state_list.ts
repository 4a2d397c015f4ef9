import type { Positioned } from '#/extensions/positions';
import type { PlayersCampaignState } from '#/models/campaign_state';

export type PlayerCampaignPosition = Positioned<PlayersCampaignState>;

// A campaign ranks its players by the rule of a play.
export { copyAndSortByScore, getPlayerPositions } from '#/extensions/players_plays_state_list';
