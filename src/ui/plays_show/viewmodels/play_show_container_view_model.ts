import type { App } from '#/app/app';
import { repeatPlay } from '#/commons/new_plays';
import { updateMettingsAndDashboardItems } from '#/lists/mettings';
import { updateAllPlays } from '#/lists/plays';
import { GameState } from '#/models/game_state';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import { playData } from '#/ui/plays_show/viewmodels/play_data';
import { PlayEditor, showInLists } from '#/ui/plays_show/viewmodels/play_editor';
import { playLinks } from '#/ui/plays_show/viewmodels/play_links';
import {
  loadFinalScoringCategories,
  loadPlayPage,
} from '#/ui/plays_show/viewmodels/play_page_load';
import { playResults } from '#/ui/plays_show/viewmodels/play_results';

/** The page of one play. Whoever opens it has made the play the current one. */
export const PlayShowContainerViewModel = {
  select({ currentPlay, mettings, tags, preferences, collectionBGG }: AppState) {
    const { play } = currentPlay;
    const { noShowAIApps, test } = preferences;
    return {
      ...currentPlay,
      mettings: mettings.mettings,
      tags: tags.tags,
      noShowAIApps,
      test,
      logged: collectionBGG.logged,
      isMissingOnBgg:
        collectionBGG.logged && play !== null && !play.bggPlayId && GameState.hasBggId(play.game),
    };
  },

  operations(app: App) {
    const editor = new PlayEditor(app);
    let isRepeating = false;
    return {
      ...playResults(editor),
      ...playData(app, editor),
      ...playLinks(app, editor),

      onLoad: () => loadPlayPage(app),
      /** The page of the game may have changed its rules and its score sheet. */
      onUncovered: () => Promise.all([editor.reload(), loadFinalScoringCategories(app)]),
      onLeave: () => editor.leave(),

      /** The page shows the copy afterwards. null while an earlier tap is at work. */
      async onRepeatPlay(): Promise<boolean | null> {
        const { play } = editor;
        if (!play || isRepeating) return null;
        isRepeating = true;
        try {
          return await repeatPlay(app, play);
        } finally {
          isRepeating = false;
        }
      },

      async onDeletePlay(): Promise<void> {
        const { play } = editor;
        if (!play) return;
        await PlaysModule.delete(app, play);
        showInLists(app, play.id, null);
        await updateMettingsAndDashboardItems(app);
        await updateAllPlays(app);
      },

      /** Tells whether BGG has the play as it is here. */
      onUpdateInBGG: async (): Promise<boolean> =>
        editor.play !== null && (await PlaysModule.updateAndFix(app, editor.play)) !== null,
    };
  },
};

export type PlayShowModel = ReturnType<typeof PlayShowContainerViewModel.select> &
  ReturnType<typeof PlayShowContainerViewModel.operations>;
