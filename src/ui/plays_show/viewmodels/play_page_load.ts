import type { PayloadAction } from '@reduxjs/toolkit';
import type { App } from '#/app/app';
import { getPlayToBeCompleted } from '#/extensions/league_state';
import { updateCampaigns } from '#/lists/campaigns';
import { updateImagesOnCurrentPlays } from '#/lists/images';
import { updateLeagues } from '#/lists/leagues';
import { updateMettings } from '#/lists/mettings';
import { updateAllTags } from '#/lists/tags';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { FinalScoringCategoryState } from '#/models/final_scoring_state';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { PlaysModule } from '#/modules/plays_module';
import {
  AddExpansionCurrentPlayAction,
  LoadCampaignInCurrentPlayAction,
  LoadCampaignsForCurrentPlayAction,
  LoadCurrentPlayRulesAction,
  LoadExpansionsCurrentPlayAction,
  LoadExtraDataPlayerForCurrentPlayAction,
  LoadExtraDataPlayForCurrentPlayAction,
  LoadFinalScoringCategoriesInCurrentPlayAction,
  LoadLeagueInCurrentPlayAction,
  LoadLeaguesForCurrentPlayAction,
  LoadMettingInCurrentPlayAction,
  RemoveCampaignInCurrentPlayAction,
  RemoveLeagueInCurrentPlayAction,
  RemoveMettingInCurrentPlayAction,
} from '#/store/current_play';
import { RulesChatListAIState } from '#/store/rules';

/** Fills the page of the open play with all that does not stand in the play itself. */
export async function loadPlayPage(app: App): Promise<void> {
  await Promise.all([
    updateImagesOnCurrentPlays(app),
    loadExtraData(app),
    loadCompetitions(app),
    loadExpansions(app),
    loadFinalScoringCategories(app),
    loadRulesChat(app),
    updateAllTags(app),
  ]);
}

/** Works for the open play, and shows what comes of it unless another play has been opened since. */
export async function loadForPlay(
  { store }: App,
  work: (play: PlayState) => Promise<readonly PayloadAction<unknown>[]>,
): Promise<void> {
  const shown = () => store.getState().currentPlay.play;
  const play = shown();
  if (!play) return;
  const actions = await work(play);
  if (shown()?.id === play.id) for (const action of actions) store.dispatch(action);
}

/** The values of the user's own fields. */
export const loadExtraData = (app: App): Promise<void> =>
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
  });

/** The lines of the game's score sheet. */
export const loadFinalScoringCategories = (app: App): Promise<void> =>
  loadForPlay(app, async ({ game }) => {
    const { finalScoringService } = app.repository;
    const rows = await finalScoringService.getFinalScoringCategoriesByGameId(game.id);
    return [
      LoadFinalScoringCategoriesInCurrentPlayAction(
        rows.map(FinalScoringCategoryState.fromRepository),
      ),
    ];
  });

/** What the play counts for, and what it could count for. */
async function loadCompetitions(app: App): Promise<void> {
  await loadForPlay(app, async ({ game }) => {
    const [leagues, campaigns, plays] = await Promise.all([
      updateLeagues(app),
      updateCampaigns(app),
      PlaysModule.getPlaysByGame(app, game.id),
      updateMettings(app),
    ]);
    const isOpenFor = (league: (typeof leagues)[number]) =>
      !league.completed &&
      league.games.some(({ id }) => id === game.id) &&
      getPlayToBeCompleted(league, game, plays) > 0;
    return [
      LoadLeaguesForCurrentPlayAction(leagues.filter(isOpenFor)),
      LoadCampaignsForCurrentPlayAction(
        campaigns.filter(campaign => !campaign.completed && campaign.game.id === game.id),
      ),
    ];
  });
  loadLinks(app);
}

/** Finds what the open play belongs to in the lists, which have to be up to date. */
export function loadLinks({ store }: App): void {
  const { currentPlay, mettings, leagues, campaigns } = store.getState();
  const { play } = currentPlay;
  const metting = mettings.mettings.find(({ id }) => id === play?.mettingId);
  const league = leagues.leagues.find(({ id }) => id === play?.leagueId);
  const campaign = campaigns.campaigns.find(({ id }) => id === play?.campaignId);
  store.dispatch(
    metting ? LoadMettingInCurrentPlayAction(metting) : RemoveMettingInCurrentPlayAction(),
  );
  store.dispatch(
    league ? LoadLeagueInCurrentPlayAction(league) : RemoveLeagueInCurrentPlayAction(),
  );
  store.dispatch(
    campaign ? LoadCampaignInCurrentPlayAction(campaign) : RemoveCampaignInCurrentPlayAction(),
  );
}

/** Those of the log show at once; the others have to come from BGG. */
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
    return found.item
      .map(game => GameState.fromRepository(GameRepository.fromBoardGame(game, null)))
      .map(AddExpansionCurrentPlayAction);
  });
}

const loadRulesChat = (app: App): Promise<void> =>
  loadForPlay(app, async ({ game }) => {
    const chat = RulesChatListAIState.getChat(app.store.getState().rules, game);
    return chat ? [LoadCurrentPlayRulesAction(chat)] : [];
  });
