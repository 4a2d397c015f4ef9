import type { App } from '#/app/app';
import { updateCampaigns } from '#/lists/campaigns';
import { updateLeagues } from '#/lists/leagues';
import { updateMettings } from '#/lists/mettings';
import { getMiniAppsList, settingsOfMiniApps } from '#/lists/mini_apps';
import { reading } from '#/lists/reading';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { FinalScoringCategoryState } from '#/models/final_scoring_state';
import { GameState } from '#/models/game_state';
import { ImageState } from '#/models/image_state';
import { LeagueState } from '#/models/league_state';
import { EitherRef } from '#/models/responses/either_ref';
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
import { loadForPlay, readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

/** Asks what no other page changes, once. */
export async function loadPlayPage(app: App): Promise<void> {
  loadRulesChat(app);
  await loadExpansions(app);
}

const readPhotos = reading(['Image'], (app: App) =>
  loadForPlay(app, async ({ id }) => {
    const rows = await app.repository.imagesService.getImagesByPlay(id);
    return [LoadImagesCurrentPlayAction(rows.map(ImageState.fromRepository))];
  }),
);

/** The values of the user's own fields. Some are only for a certain number of players. */
const readExtraData = reading(
  ['CustomField', 'CustomData'],
  (app: App) =>
    loadForPlay(app, async play => {
      const { customFieldsService } = app.repository;
      const gameId = play.game.id;
      const [ofPlay, ofPlayers] = await Promise.all([
        customFieldsService.getCustomExtraDataByPlays(gameId, play),
        customFieldsService.getCustomExtraDataByPlayers(gameId, play.id),
      ]);
      return [
        LoadExtraDataPlayForCurrentPlayAction(ofPlay.map(CustomExtraDataState.fromRepository)),
        LoadExtraDataPlayerForCurrentPlayAction(ofPlayers.map(CustomExtraDataState.fromRepository)),
      ];
    }),
  ({ currentPlay }) => [currentPlay.play?.players.length],
);

/** The lines of the game's score sheet. */
const readFinalScoringCategories = reading(['FinalScoringCategory'], (app: App) =>
  loadForPlay(app, async ({ game }) => {
    const { finalScoringService } = app.repository;
    const rows = await finalScoringService.getFinalScoringCategoriesByGameId(game.id);
    return [
      LoadFinalScoringCategoriesInCurrentPlayAction(
        rows.map(FinalScoringCategoryState.fromRepository),
      ),
    ];
  }),
);

/** The tools for its game. A game that was entered by hand has none. */
const readMiniApps = reading(
  ['BoardGame'],
  (app: App) =>
    loadForPlay(app, async ({ game: { bggId } }) => {
      const apps = bggId ? await getMiniAppsList(app) : [];
      return [
        LoadCurrentPlayMiniAppsAction(apps.filter(({ bggIds }) => bggIds.includes(bggId ?? 0))),
      ];
    }),
  settingsOfMiniApps,
);

/** Reads the game nights, leagues and campaigns that the play belongs to or could belong to. */
export const loadCompetitions = reading(['Plays', 'League', 'Campaign', 'Mettings'], (app: App) =>
  loadForPlay(app, async ({ id, game }) => {
    const [leagues, campaigns, mettings, play] = await Promise.all([
      updateLeagues(app),
      updateCampaigns(app),
      updateMettings(app),
      app.repository.playsService.getPlayById(id),
    ]);
    const metting = mettings.find(each => each.id === play?.mettingId);
    const league = leagues.find(each => each.id === play?.leagueId);
    const campaign = campaigns.find(each => each.id === play?.campaignId);
    return [
      metting ? LoadMettingInCurrentPlayAction(metting) : RemoveMettingInCurrentPlayAction(),
      league ? LoadLeagueInCurrentPlayAction(league) : RemoveLeagueInCurrentPlayAction(),
      campaign ? LoadCampaignInCurrentPlayAction(campaign) : RemoveCampaignInCurrentPlayAction(),
      LoadLeaguesForCurrentPlayAction(LeagueState.findOpen(leagues, game)),
      LoadCampaignsForCurrentPlayAction(
        campaigns.filter(campaign => !campaign.completed && campaign.game.id === game.id),
      ),
    ];
  }),
);

/** Readings of the play from the log. */
export const playReadings = [
  readShownPlay,
  readPhotos,
  readExtraData,
  readFinalScoringCategories,
  readMiniApps,
  loadCompetitions,
];

/** Expansions of the log show at once; the others have to come from BGG. */
async function loadExpansions(app: App): Promise<void> {
  const { repository, bgg, store } = app;
  await loadForPlay(app, async ({ expansionBggIds }) => {
    const rows = await repository.gamesService.getGamesByBGGIds(expansionBggIds);
    return [LoadExpansionsCurrentPlayAction(rows.map(GameState.fromRepository))];
  });
  await loadForPlay(app, async ({ expansionBggIds }) => {
    const { expansions } = store.getState().currentPlay;
    const missing = expansionBggIds.filter(id => !expansions.some(({ bggId }) => bggId === id));
    if (missing.length === 0) return [];
    const found = await bgg.getBoardGames(missing);
    if (EitherRef.hasErrors(found)) return [];
    return found.item.map(game => GameState.fromBoardGame(game)).map(AddExpansionCurrentPlayAction);
  });
}

function loadRulesChat({ store }: App): void {
  const { currentPlay, rules } = store.getState();
  const chat = currentPlay.play && RulesChatListAIState.getChat(rules, currentPlay.play.game);
  if (chat) store.dispatch(LoadCurrentPlayRulesAction(chat));
}
