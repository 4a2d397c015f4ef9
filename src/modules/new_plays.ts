import type { CampaignState } from '#/models/campaign_state';
import type { StoredGame } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import type { Services } from '#/modules/services';
import { PlaysNewState } from '#/store/new_play';

/*
 * Plays that need no form. Each gives the stored play, or null when its game cannot be had.
 */

type NewPlay = Promise<PlayState | null>;

const create = (services: Services, form: Partial<PlaysNewState>): NewPlay =>
  PlaysModule.save(services, { ...PlaysNewState.init(), ...form });

/** Logs the same play again, now, and for the game night that is under way. */
export async function repeatPlay(services: Services, play: PlayState): NewPlay {
  // The home page may not know yet which one that is: it is not read again while it is covered.
  const mettings = await services.repository.mettingsService.getMettings();
  const underWay = mettings.find(({ active }) => active === 1);
  return PlaysModule.repeatPlay(services, play, underWay?.id ?? null);
}

export const createPlayInMetting = (services: Services, game: StoredGame, metting: MettingState) =>
  create(services, { game, metting, location: metting.location, players: metting.players });

export const createPlayInLeague = (services: Services, game: StoredGame, league: LeagueState) =>
  create(services, { game, league, location: league.location, players: league.players });

export const createPlayInCampaign = (
  services: Services,
  game: StoredGame,
  campaign: CampaignState,
) => create(services, { game, campaign, players: campaign.players.map(({ player }) => player) });
