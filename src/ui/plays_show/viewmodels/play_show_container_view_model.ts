import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { updateAllTags } from '#/lists/tags';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { getBGGUser } from '#/modules/bgg_user';
import { JobError } from '#/modules/jobs/job';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import { describeOtherAccount } from '#/sync/accounts';
import { signIn } from '#/sync/send_all';
import { playData } from '#/ui/plays_show/viewmodels/play_data';
import { playLinks } from '#/ui/plays_show/viewmodels/play_links';
import {
  loadExpansions,
  loadPlayPage,
  playReadings,
} from '#/ui/plays_show/viewmodels/play_page_load';
import { playResults } from '#/ui/plays_show/viewmodels/play_results';
import { PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/** The page of one play. */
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

  reads: [...playReadings, updateAllTags],

  operations(app: App) {
    const editor = new PlayEditor(app);
    return {
      ...playResults(editor),
      ...playData(app, editor),
      ...playLinks(editor),

      onLoad: () => loadPlayPage(app),
      loadExpansions: () => loadExpansions(app),

      /** null when the play is gone. */
      repeatPlay: oneAtATime(async () => editor.play && PlaysModule.repeatPlay(app, editor.play)),

      async onDeletePlay(): Promise<void> {
        if (editor.play) await PlaysModule.delete(app, editor.play);
      },

      whyMissingOnBgg: () => whyMissingOnBgg(app, editor.play),

      /**
       * Gives null once BGG has the play as it is here, or else the reason; undefined when the user has
       * heard that already, as BGG may refuse a play in words of its own.
       */
      async onUpdateInBGG(): Promise<TextKey | null | undefined> {
        const { play } = editor;
        if (!play) return 'error_message';
        let isTold = false;
        const tell = (text: string) => {
          isTold = true;
          app.tell(text);
        };
        if (await PlaysModule.updateAndFix({ ...app, tell }, play)) return null;
        if (isTold) return undefined;
        // As a rule BGG did not even let the user in.
        return signIn(app).then(
          () => 'bgg_no_answer',
          error => (error instanceof JobError ? error.text : 'error_message'),
        );
      },
    };
  },
};

export type PlayShowModel = ReturnType<typeof PlayShowContainerViewModel.select> &
  ReturnType<typeof PlayShowContainerViewModel.operations>;

/** Why BGG does not have a play that was logged a while ago. It is a problem unless the play gets there by itself. */
async function whyMissingOnBgg(
  app: App,
  play: PlayState | null,
): Promise<Readonly<{ text: string; isProblem: boolean }>> {
  const { texts, repository, bgg } = app;
  const change = play && (await repository.bggChangesService.getChange('play', play.id));
  const problem = (text: string) => ({ text, isProblem: true });
  if (!change || change.doneDate) return problem(texts.text('play_no_sync'));
  const { refusal, refusedDate } = change.data;
  if (refusedDate) {
    return problem(
      `${texts.replaceText('bgg_refuses_change', '%name%', play.game.name)} ${refusal}`,
    );
  }
  const user = getBGGUser(app);
  const waiting = describeOtherAccount(app, change);
  if (waiting) return { text: waiting, isProblem: false };
  if (user && (await bgg.hasRefused(user))) return problem(texts.text('bgg_no_login'));
  return { text: texts.text('play_reaches_bgg_later'), isProblem: false };
}
