import { updateCampaigns, updateCurrentCampaignFromCampaign } from '#/commons/campaigns';
import { updateChallenges } from '#/commons/challenges';
import { clearInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/commons/compare_bgg';
import { loadCurrentGameByBGGId, loadCurrentGameByGameState } from '#/commons/current_game';
import { updateCustomFields } from '#/commons/custom_fields';
import {
  updateFilteredGames,
  updateFilteredGamesByText,
  updateGames,
  updateListOfGamesDashboard,
} from '#/commons/games';
import { updateImagesOnCurrentGame, updateImagesOnCurrentPlays } from '#/commons/images';
import { updateCurrentLeagueFromLeagues, updateLeagues } from '#/commons/leagues';
import { updateLents } from '#/commons/lents';
import { updateLocations } from '#/commons/locations';
import {
  updateActiveMettingInDashboardFromMettings,
  updateCurrentMettingFromMettings,
  updateMettings,
  updateMettingsAndActive,
  updateMettingsAndDashboardItems,
  updatePlaysInActiveDashboardMetting,
} from '#/commons/mettings';
import {
  createPlay,
  createPlayInCampaign,
  createPlayInLeague,
  createPlayInMetting,
  repeatPlay,
  showNewPlay,
} from '#/commons/new_plays';
import { updateHIndexMe, updateMe, updatePlayers } from '#/commons/players';
import {
  updateAllPlays,
  updateColletions,
  updateEvents,
  updateLastPlays,
  updateListPlays,
  updateListPlaysSearchingText,
  updatePlays,
} from '#/commons/plays';
import { addTags, updateAllTags } from '#/commons/tags';

/** Brings what the screens show up to date with the log: whoever has changed something calls it. */
export const CommonsViewModel = {
  // People and places.
  updateMe,
  updateHIndexMe,
  updatePlayers,
  updateLocations,

  // Plays and the dashboard.
  updateAllPlays,
  updatePlays,
  updateEvents,
  updateListPlays,
  updateListPlaysSearchingText,
  updateLastPlays,
  updateColletions,
  updateListOfGamesDashboard,

  // New plays.
  createPlay,
  createPlayInMetting,
  createPlayInLeague,
  createPlayInCampaign,
  repeatPlay,
  showNewPlay,

  // Games.
  updateGames,
  updateFilteredGames,
  updateFilteredGamesByText,
  loadCurrentGameByBGGId,
  loadCurrentGameByGameState,
  updateAllTags,
  addTags,
  updateLents,
  updateCustomFields,
  updateImagesOnCurrentPlays,
  updateImagesOnCurrentGame,

  // Game nights.
  updateMettings,
  updateActiveMettingInDashboardFromMettings,
  updateCurrentMettingFromMettings,
  updatePlaysInActiveDashboardMetting,
  updateMettingsAndActive,
  updateMettingsAndDashboardItems,

  // Competitions.
  updateLeagues,
  updateCurrentLeagueFromLeagues,
  updateCampaigns,
  updateCurrentCampaignFromCampaign,
  updateChallenges,

  // The account on BGG.
  reloadInfoForUpdateBGG,
  clearInfoForUpdateBGG,
};
