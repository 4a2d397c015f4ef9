import type { App } from '#/app/app';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { AppState } from '#/store/app_state';
import { getStandingsBySeat, type Standing } from '#/ui/widgets/competition/viewmodels/standings';
import { changeResult } from '#/ui/widgets/plays/viewmodels/change_result';
import { PlayEditor, readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';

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
        const later = { isUploadedLater: true };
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

      /** Takes such a change back. */
      onRestore: (standing: Standing, { score, winner }: PlayersPlaysState) =>
        changeResult(editor, standing, () => ({ score, winner }), { isUploadedLater: true }),

      onLeave: () => editor.upload(),
    };
  },
};
