/*
 * Combines the reducers of the slices into one for the whole application and derives the type of
 * the state from them, so a slice added to `reducers` is part of both at once. `appReducer` takes
 * an action apart with `partsOf` and applies the parts in turn, each to the state that the one
 * before it left. The helpers in `AppState` build on this: an initial state is what the reducers
 * answer when they are given none.
 */
import { combineReducers, type UnknownAction } from 'redux';
import { adsStateReducer } from '#/store/ads';
import { campaignsStateReducer } from '#/store/campaigns';
import { challengesStateReducer } from '#/store/challenges';
import { collectionBGGStateReducer } from '#/store/collection_bgg';
import { currentCampaignStateReducer } from '#/store/current_campaign';
import { currentChallengeStateReducer } from '#/store/current_challenge';
import { currentGameStateReducer } from '#/store/current_game';
import { currentLeagueStateReducer } from '#/store/current_league';
import { currentLocationStateReducer } from '#/store/current_location';
import { currentMettingStateReducer } from '#/store/current_metting';
import { currentPersonStateReducer } from '#/store/current_person';
import { currentPlayStateReducer } from '#/store/current_play';
import { currentPlayerStateReducer } from '#/store/current_player';
import { currentPublisherStateReducer } from '#/store/current_publisher';
import { customFieldsReducer } from '#/store/custom_fields';
import { dashboardStateReducer } from '#/store/dashboard';
import { exploreStateReducer } from '#/store/explore';
import { filesStateReducer } from '#/store/files';
import { forumStateReducer } from '#/store/forum';
import { galleryStateReducer } from '#/store/gallery';
import { gamesStateReducer } from '#/store/games';
import { gamesOnDialogStateReducer } from '#/store/games_on_dialog';
import { imageRankingReducer } from '#/store/image_ranking';
import { leaguesStateReducer } from '#/store/leagues';
import { lentsStateReducer } from '#/store/lents';
import { locationsStateReducer } from '#/store/locations';
import { locationsOnDialogStateReducer } from '#/store/locations_on_dialog';
import { meStateReducer } from '#/store/me';
import { mechanicsStateReducer } from '#/store/mechanics';
import { mettingsStateReducer } from '#/store/mettings';
import { miniAppsStateReducer } from '#/store/mini_apps';
import { moreStateReducer } from '#/store/more';
import { campaignNewStateReducer } from '#/store/new_campaign';
import { newChallengeStateReducer } from '#/store/new_challenge';
import { customFieldsNewReducer } from '#/store/new_custom_field';
import { leaguessNewStateReducer } from '#/store/new_league';
import { mettingsNewStateReducer } from '#/store/new_metting';
import { playsNewStateReducer } from '#/store/new_play';
import { playersStateReducer } from '#/store/players';
import { playersOnDialogStateReducer } from '#/store/players_on_dialog';
import { playsStateReducer } from '#/store/plays';
import { preferentesStateReducer } from '#/store/preferences';
import { rulesStateReducer } from '#/store/rules';
import { searchBGGStateReducer } from '#/store/search_bgg';
import { sharePlayStateReducer } from '#/store/share_play';
import { sharingPreviewStateReducer } from '#/store/sharing_preview';
import { statPlayersReducer } from '#/store/stat_players';
import { tabStateReducer } from '#/store/tab';
import { tagsStateReducer } from '#/store/tags';
import { partsOf } from '#/store/together';
import { updateBGGStateReducer } from '#/store/update_bgg';

/** Every slice of the application's state, with the reducer that alone changes it. */
export const reducers = {
  tab: tabStateReducer,
  tags: tagsStateReducer,
  explore: exploreStateReducer,
  me: meStateReducer,
  dashboard: dashboardStateReducer,
  games: gamesStateReducer,
  players: playersStateReducer,
  locations: locationsStateReducer,
  plays: playsStateReducer,
  currentGame: currentGameStateReducer,
  currentPlay: currentPlayStateReducer,
  currentLocation: currentLocationStateReducer,
  currentPlayer: currentPlayerStateReducer,
  newPlay: playsNewStateReducer,
  gamesOnDialog: gamesOnDialogStateReducer,
  locationsOnDialog: locationsOnDialogStateReducer,
  playersOnDialog: playersOnDialogStateReducer,
  searchBGG: searchBGGStateReducer,
  collectionBGG: collectionBGGStateReducer,
  preferences: preferentesStateReducer,
  gallery: galleryStateReducer,
  sharePlay: sharePlayStateReducer,
  updateBGG: updateBGGStateReducer,
  more: moreStateReducer,
  lents: lentsStateReducer,
  challenges: challengesStateReducer,
  newChallenge: newChallengeStateReducer,
  currentChallenge: currentChallengeStateReducer,
  mettings: mettingsStateReducer,
  newMetting: mettingsNewStateReducer,
  currentMetting: currentMettingStateReducer,
  currentPerson: currentPersonStateReducer,
  currentPublisher: currentPublisherStateReducer,
  ads: adsStateReducer,
  forum: forumStateReducer,
  files: filesStateReducer,
  statPlayers: statPlayersReducer,
  leagues: leaguesStateReducer,
  newLeague: leaguessNewStateReducer,
  currentLeague: currentLeagueStateReducer,
  imageRanking: imageRankingReducer,
  customFields: customFieldsReducer,
  newCustomField: customFieldsNewReducer,
  sharingPreview: sharingPreviewStateReducer,
  campaigns: campaignsStateReducer,
  newCampaign: campaignNewStateReducer,
  currentCampaign: currentCampaignStateReducer,
  rules: rulesStateReducer,
  mechanics: mechanicsStateReducer,
  miniApps: miniAppsStateReducer,
};

/**
 * `combineReducers` calls each reducer with its own slice only, and returns the same state object
 * when no slice has changed, which makes comparing with `===` enough to detect a change. It throws
 * if a reducer returns undefined, so each one needs an initial value for its first call.
 */
const reduce = combineReducers(reducers);

/**
 * The slice names are the keys of `reducers`, and `savedDocument` refers to them, so renaming one
 * means changing its entries there while the saved keys stay. `Readonly` protects only this outer
 * level; the fields within a slice are protected by the slice's own type.
 */
export type AppState = Readonly<ReturnType<typeof reduce>>;

/**
 * An action with the parts a and b gives `reduce(reduce(state, a), b)`, and the caller sees only
 * the final state, never the one between. Their order matters when both change the same slice.
 * Without a state, `reduce(undefined, action)` first lets each slice supply its initial value. The
 * type argument makes the state, not an action, the value that is carried along.
 */
export const appReducer = (state: AppState | undefined, action: UnknownAction): AppState =>
  partsOf(action).reduce<AppState>(reduce, state ?? reduce(undefined, action));

/**
 * Shares its name with the type, so one import brings both. `withPassword` copies the state and
 * its `collectionBGG`; the state passed in is left unchanged, and the other slices remain the same
 * objects.
 */
export const AppState = {
  // The type must be one that no slice handles, or the result would not be the plain initial
  // values. The reducers run anew on each call, so dates set at creation can differ between two
  // results.
  init: (): AppState => appReducer(undefined, { type: 'init' }),

  /** The password is kept apart from what is saved. */
  withPassword: (state: AppState, password: string | null): AppState => ({
    ...state,
    collectionBGG: { ...state.collectionBGG, password },
  }),
};
