import type { App } from '#/app/app';
import { getStandingsBySeat, type Standing } from '#/statistics/standings';
import type { AppState } from '#/store/app_state';
import { changeResult } from '#/ui/widgets/plays/viewmodels/change_result';
import { PlayEditor, readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

const later = { isUploadedLater: true };

/** The points of the open play, counted while it is played: each tap is stored with the play. */
export const PointsViewModel = {
  select: ({ currentPlay: { play } }: AppState) => ({
    standings: play ? getStandingsBySeat(play) : [],
  }),

  reads: [readShownPlay],

  operations(app: App) {
    const { store } = app;
    const editor = new PlayEditor(app);
    return {
      /**
       * The change may take the lead from the marked winner. With the first point, players without a score
       * get the 0 that is shown.
       */
      async onChangeScore(standing: Standing, amount: number): Promise<void> {
        const { play } = store.getState().currentPlay;
        const others = (play ? getStandingsBySeat(play) : []).filter(
          ({ key, result }) => key !== standing.key && result.score === null,
        );
        await Promise.all([
          changeResult(
            editor,
            standing,
            ({ score }) => ({ score: (score ?? 0) + amount, winner: null }),
            later,
          ),
          ...others.map(each =>
            changeResult(editor, each, ({ score }) => ({ score: score ?? 0 }), later),
          ),
        ]);
      },

      /** Takes such a change back, with all that it did to the others. */
      async onRestore(before: readonly Standing[]): Promise<void> {
        const { play } = store.getState().currentPlay;
        const scoreOf = new Map(play?.players.map(({ id, score }) => [id, score]));
        const changed = before.filter(({ result }) => scoreOf.get(result.id) !== result.score);
        await Promise.all(
          changed.map(standing => {
            const { score, winner } = standing.result;
            return changeResult(editor, standing, () => ({ score, winner }), later);
          }),
        );
      },

      onLeave: () => editor.upload(),
    };
  },
};
