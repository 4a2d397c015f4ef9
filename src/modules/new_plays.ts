/*
 * Builds a play from a game and the event it belongs to, and saves it at once through PlaysModule.
 * The three exported functions differ only in what they take over from the event; `create` fills
 * in the rest.
 */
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

/**
 * The given fields are laid over a fresh form, so whatever a caller leaves out keeps its initial
 * value.
 */
const create = (services: Services, form: Partial<PlaysNewState>): NewPlay =>
  PlaysModule.save(services, { ...PlaysNewState.init(), ...form });

export const createPlayInMetting = (services: Services, game: StoredGame, metting: MettingState) =>
  create(services, { game, metting, location: metting.location, players: metting.players });

export const createPlayInLeague = (services: Services, game: StoredGame, league: LeagueState) =>
  create(services, { game, league, location: league.location, players: league.players });

/**
 * A campaign wraps each player in an entry of its own, hence the unwrapping. No location is passed
 * on, so the form's initial one stays.
 */
export const createPlayInCampaign = (
  services: Services,
  game: StoredGame,
  campaign: CampaignState,
) => create(services, { game, campaign, players: campaign.players.map(({ player }) => player) });
