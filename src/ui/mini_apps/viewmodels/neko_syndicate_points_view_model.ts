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

const sheetOf = ({ miniApps }: AppState, { id }: PlayersPlaysState): Sheet =>
  miniApps.nekoSyndicatePointMiniApp.find(({ resultId }) => resultId === id) ??
  NekoSyndicatePointPlayerMiniAppState.init(id);

/**
 * Everybody's score sheet in the open play. Whatever is entered in one makes its total that player's
 * score at once; who has nothing in theirs keeps the score that the play has.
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
    const change = async (result: PlayersPlaysState, changes: Partial<Sheet>): Promise<void> => {
      const sheet = { ...sheetOf(store.getState(), result), ...changes };
      store.dispatch(ChangePlayerNekoSyndicateMiniAppAction(sheet));
      const score = NekoSyndicatePointPlayerMiniAppState.total(sheet);
      await changeResult(editor, { result, team: null }, () => ({ score }), {
        isUploadedLater: true,
      });
    };
    return {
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
