import { firstDayMonth, lastDayMonth } from '#/extensions/date_time';
import {
  updateActiveMettingInDashboardFromMettings,
  updateCurrentMettingFromMettings,
  updateMettings,
  updatePlaysInActiveDashboardMetting,
} from '#/lists/mettings';
import { updateMe } from '#/lists/players';
import {
  updateColletions,
  updateEvents,
  updateLastPlays,
  updateListPlays,
  updatePlays,
} from '#/lists/plays';
import type { CampaignState } from '#/models/campaign_state';
import type { GameState } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import type { Services } from '#/modules/services';
import { AddingNewPlayCurrentMettingAction } from '#/store/current_metting';
import { LoadCurrentPlayAction } from '#/store/current_play';
import { PlaysNewState } from '#/store/new_play';

/** Saves the play of a form and makes it the one that the play's page shows. */
export async function createPlay(services: Services, form: PlaysNewState): Promise<boolean> {
  const play = await PlaysModule.save(services, form);
  if (!play) return false;
  await showNewPlay(services, play);
  return true;
}

/** Logs the same play again, now, and for the game night that is under way. */
export async function repeatPlay(services: Services, play: PlayState): Promise<boolean> {
  const mettingId = services.store.getState().dashboard.activeMetting?.id ?? null;
  const copy = await PlaysModule.repeatPlay(services, play, mettingId);
  if (copy) await showNewPlay(services, copy);
  return copy !== null;
}

export const createPlayInMetting = (services: Services, game: GameState, metting: MettingState) => {
  const { location, players } = metting;
  return createPlay(services, { ...PlaysNewState.init(), game, metting, location, players });
};

export const createPlayInLeague = (services: Services, game: GameState, league: LeagueState) => {
  const { location, players } = league;
  return createPlay(services, { ...PlaysNewState.init(), game, league, location, players });
};

export const createPlayInCampaign = (
  services: Services,
  game: GameState,
  campaign: CampaignState,
) => {
  const players = campaign.players.map(({ player }) => player);
  return createPlay(services, { ...PlaysNewState.init(), game, campaign, players });
};

/** After a play was stored in whatever way: brings up to date all that it appears in. */
export async function showNewPlay(services: Services, play: PlayState): Promise<void> {
  if (play.mettingId !== null) {
    await updateMettings(services);
    updateMettingPage(services, play);
    updateActiveMettingInDashboardFromMettings(services);
    await updatePlaysInActiveDashboardMetting(services);
  }
  await Promise.all([updateLastPlays(services), updateColletions(services), updateMe(services)]);
  services.store.dispatch(LoadCurrentPlayAction(play));
  // A list of all plays takes long to read, and the user looks at the new play now.
  void updatePlaysSection(services, play);
}

/** The calendar gets marks from the selected day's month to that of the new play. */
async function updatePlaysSection(services: Services, { playDate }: PlayState): Promise<void> {
  const { preferences, plays } = services.store.getState();
  if (preferences.playsListLayout === 'LIST') return updateListPlays(services);
  const [first = playDate, last = playDate] = [playDate, plays.date].sort();
  await updatePlays(services, plays.date);
  await updateEvents(services, firstDayMonth(first), lastDayMonth(last));
}

/** It shows the game that it has gained, and still that the play is being added. */
function updateMettingPage(services: Services, { mettingId, game }: PlayState): void {
  const { metting, isAddingPlay } = services.store.getState().currentMetting;
  if (metting?.id !== mettingId || metting.games.some(({ id }) => id === game.id)) return;
  updateCurrentMettingFromMettings(services);
  services.store.dispatch(AddingNewPlayCurrentMettingAction(isAddingPlay));
}
