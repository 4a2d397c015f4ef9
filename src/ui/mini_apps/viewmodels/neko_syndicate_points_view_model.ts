/*
 * Pairs each player of the open play with a score sheet kept in the app state, and turns an entry
 * on a sheet into that player's score. An entry is merged into the sheet, the sheet goes into the
 * store, and its new total is written to the play through the shared editor. These changes are
 * marked for a later upload, which starts in onLeave.
 */
import type { App } from '#/app/app';
import {
  type NekoSyndicateLevel,
  type NekoSyndicateMission,
  type NekoSyndicatePointLevelMiniAppState,
  NekoSyndicatePointPlayerMiniAppState,
} from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { AppState } from '#/store/app_state';
import { ChangePlayerNekoSyndicateMiniAppAction } from '#/store/mini_apps';
import { changeResult } from '#/ui/widgets/plays/viewmodels/change_result';
import { PlayEditor, readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

type Sheet = NekoSyndicatePointPlayerMiniAppState;

/**
 * A sheet is found by the id of the result, so it belongs to one player in one play. Without a
 * match a fresh sheet is returned, which enters the store with the first change.
 */
const sheetOf = ({ miniApps }: AppState, { id }: PlayersPlaysState): Sheet =>
  miniApps.nekoSyndicatePointMiniApp.find(({ resultId }) => resultId === id) ??
  NekoSyndicatePointPlayerMiniAppState.init(id);

/**
 * The score sheets of all players in the open play. Each entry makes the total of the sheet the player's
 * score at once. Players with an empty sheet keep the score of the play.
 */
export const NekoSyndicatePointsViewModel = {
  select: (state: AppState) => ({
    players: (state.currentPlay.play?.players ?? []).map(result => ({
      result,
      sheet: sheetOf(state, result),
    })),
  }),

  reads: [readShownPlay],

  operations(app: App) {
    const { store } = app;
    const editor = new PlayEditor(app);
    // The sheet is read and dispatched before the first await, so calls made in quick succession
    // build on each other without waiting for the stored score.
    const change = async (result: PlayersPlaysState, changes: Partial<Sheet>): Promise<void> => {
      const sheet = { ...sheetOf(store.getState(), result), ...changes };
      store.dispatch(ChangePlayerNekoSyndicateMiniAppAction(sheet));
      const score = NekoSyndicatePointPlayerMiniAppState.total(sheet);
      await changeResult(editor, { result, team: null }, () => ({ score }), {
        isUploadedLater: true,
      });
    };
    return {
      // The other counts of the level are copied first, because the new level object replaces the
      // old one as a whole.
      onChangeLevel: (
        result: PlayersPlaysState,
        level: NekoSyndicateLevel,
        counts: Partial<NekoSyndicatePointLevelMiniAppState>,
      ) =>
        change(result, {
          [level]: { ...sheetOf(store.getState(), result)[level], ...counts },
        }),

      onChangeMission: (result: PlayersPlaysState, mission: NekoSyndicateMission, points: number) =>
        change(result, { [mission]: points }),

      onLeave: () => editor.upload(),
    };
  },
};
