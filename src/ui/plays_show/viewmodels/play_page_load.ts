/*
 * Fills the store with what the page needs besides the play itself. `loadPlayPage` takes care of
 * the chat about the rules and of the expansions, which may need BGG. The `playReadings` depend on
 * tables of the log: each names its tables, and those built by `readForPlay` take the open play
 * from the store, read what belongs to it and hand over the actions that show it.
 */
import type { App } from '#/app/app';
import { askBgg, askOnce, type Problem } from '#/lists/ask_bgg';
import { updateCampaigns } from '#/lists/campaigns';
import type { Show } from '#/lists/latest';
import { updateLeagues } from '#/lists/leagues';
import { updateMettings } from '#/lists/mettings';
import { getMiniAppsList, settingsOfMiniApps } from '#/lists/mini_apps';
import { type Reading, reading } from '#/lists/reading';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { FinalScoringCategoryState } from '#/models/final_scoring_state';
import { GameState } from '#/models/game_state';
import { ImageState } from '#/models/image_state';
import { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import type { TableName } from '#/services/database/database_schema';
import {
  AddExpansionCurrentPlayAction,
  LoadCampaignInCurrentPlayAction,
  LoadCampaignsForCurrentPlayAction,
  LoadCurrentPlayMiniAppsAction,
  LoadCurrentPlayRulesAction,
  LoadExpansionsCurrentPlayAction,
  LoadExtraDataPlayerForCurrentPlayAction,
  LoadExtraDataPlayForCurrentPlayAction,
  LoadFinalScoringCategoriesInCurrentPlayAction,
  LoadImagesCurrentPlayAction,
  LoadLeagueInCurrentPlayAction,
  LoadLeaguesForCurrentPlayAction,
  LoadMettingInCurrentPlayAction,
  RemoveCampaignInCurrentPlayAction,
  RemoveLeagueInCurrentPlayAction,
  RemoveMettingInCurrentPlayAction,
} from '#/store/current_play';
import { RulesChatListAIState } from '#/store/rules';
import { together } from '#/store/together';
import { readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

/** Asks what no other page changes, once. */
export async function loadPlayPage(app: App): Promise<void> {
  // Needs nothing but the store, so it comes before the expansions, which may have to wait for
  // BGG.
  loadRulesChat(app);
  // A problem with BGG is not passed on from here; whoever wants to know of it calls
  // `loadExpansions`.
  await loadExpansions(app);
}

/** For what the log has about the play. */
const readForPlay = (
  tables: readonly TableName[],
  read: (app: App, play: PlayState) => Promise<Parameters<Show>>,
  settings?: Reading['settings'],
) =>
  reading(
    tables,
    async (app: App, show) => {
      // Looked up at each reading, as another play may be open by then. Without a play nothing is
      // shown and the store stays as it is.
      const { play } = app.store.getState().currentPlay;
      if (play) show(...(await read(app, play)));
    },
    settings,
  );

const readPhotos = readForPlay(['Image'], async ({ repository }, { id }) => {
  const rows = await repository.imagesService.getImagesByPlay(id);
  return [LoadImagesCurrentPlayAction(rows.map(ImageState.fromRepository))];
});

/** The values of the user's own fields. Some are only for a certain number of players. */
const readExtraData = readForPlay(
  ['CustomField', 'CustomData'],
  async ({ repository: { customFieldsService } }, play) => {
    const gameId = play.game.id;
    // Which fields apply depends on the number of players, and neither table tells that. It is
    // therefore given as a setting of this reading: going from two players to three reads the
    // fields again.
    const [ofPlay, ofPlayers] = await Promise.all([
      customFieldsService.getCustomExtraDataByPlays(gameId, play),
      customFieldsService.getCustomExtraDataByPlayers(gameId, play.id),
    ]);
    return [
      LoadExtraDataPlayForCurrentPlayAction(ofPlay.map(CustomExtraDataState.fromRepository)),
      LoadExtraDataPlayerForCurrentPlayAction(ofPlayers.map(CustomExtraDataState.fromRepository)),
    ];
  },
  ({ currentPlay }) => [currentPlay.play?.players.length],
);

/** The lines of the game's score sheet. */
const readFinalScoringCategories = readForPlay(
  ['FinalScoringCategory'],
  async ({ repository }, { game }) => {
    // These lines belong to the game, so other plays of the same game have the same ones.
    const rows = await repository.finalScoringService.getFinalScoringCategoriesByGameId(game.id);
    return [
      LoadFinalScoringCategoriesInCurrentPlayAction(
        rows.map(FinalScoringCategoryState.fromRepository),
      ),
    ];
  },
);

/** The tools for its game. A game that was entered by hand has none. */
const readMiniApps = readForPlay(
  ['BoardGame'],
  async (app, { game: { bggId } }) => {
    // Without a BGG id the list is not even fetched. The empty result is still dispatched, which
    // clears the tools of a play shown before.
    const apps = bggId ? await getMiniAppsList(app) : [];
    return [
      LoadCurrentPlayMiniAppsAction(apps.filter(({ bggIds }) => bggIds.includes(bggId ?? 0))),
    ];
  },
  settingsOfMiniApps,
);

/** The game nights, leagues and campaigns that the play belongs to or could belong to. */
const readCompetitions = readForPlay(
  ['Plays', 'League', 'Campaign', 'Mettings'],
  async (app, { id, game }) => {
    // The row of the play is read along with the lists, because it holds the ids of its night,
    // league and campaign as they are in the log now.
    const [leagues, campaigns, mettings, play] = await Promise.all([
      updateLeagues(app),
      updateCampaigns(app),
      updateMettings(app),
      app.repository.playsService.getPlayById(id),
    ]);
    // The links are looked up in the whole lists, not among those on offer below. A completed
    // campaign is no longer offered, but still shows for a play that belongs to it.
    const metting = mettings.find(each => each.id === play?.mettingId);
    const league = leagues.find(each => each.id === play?.leagueId);
    const campaign = campaigns.find(each => each.id === play?.campaignId);
    // A link that was not found has its own action, so that one that was removed disappears from
    // the page as well.
    return [
      LoadLeaguesForCurrentPlayAction(LeagueState.findOpen(leagues, game)),
      LoadCampaignsForCurrentPlayAction(
        campaigns.filter(campaign => !campaign.completed && campaign.game.id === game.id),
      ),
      metting ? LoadMettingInCurrentPlayAction(metting) : RemoveMettingInCurrentPlayAction(),
      league ? LoadLeagueInCurrentPlayAction(league) : RemoveLeagueInCurrentPlayAction(),
      campaign ? LoadCampaignInCurrentPlayAction(campaign) : RemoveCampaignInCurrentPlayAction(),
    ];
  },
);

/** Readings of the play from the log. */
export const playReadings = [
  readShownPlay,
  readPhotos,
  readExtraData,
  readFinalScoringCategories,
  readMiniApps,
  readCompetitions,
];

/** Expansions of the log show at once; the others have to come from BGG. */
export const loadExpansions = (app: App): Promise<Problem> =>
  askOnce(app, 'expansions', () => findExpansions(app));

/**
 * Null means that there is no problem, also when no play is open or BGG need not be asked.
 */
async function findExpansions(app: App): Promise<Problem> {
  const { repository, bgg, store } = app;
  const { play } = store.getState().currentPlay;
  if (!play) return null;
  const rows = await repository.gamesService.getGamesByBGGIds(play.expansionBggIds);
  // This replaces the whole list before BGG is asked, so expansions of the log show even if BGG
  // does not answer. What BGG finds is added to it later.
  store.dispatch(LoadExpansionsCurrentPlayAction(rows.map(GameState.fromRepository)));
  // With 10 and 20 in the play and only 20 in the log, 10 is left to ask for.
  const missing = play.expansionBggIds.filter(id => !rows.some(({ bggId }) => bggId === id));
  if (missing.length === 0) return null;
  return askBgg(
    app,
    () => bgg.getBoardGames(missing, { isWhole: true }),
    found =>
      together(...found.map(game => AddExpansionCurrentPlayAction(GameState.fromBoardGame(game)))),
  );
}

function loadRulesChat({ store }: App): void {
  const { currentPlay, rules } = store.getState();
  // Chats are found by game, not by play. If no play is open or its game has no chat, nothing is
  // dispatched.
  const chat = currentPlay.play && RulesChatListAIState.getChat(rules, currentPlay.play.game);
  if (chat) store.dispatch(LoadCurrentPlayRulesAction(chat));
}
