import { dequal } from 'dequal';
import type { App } from '#/app/app';
import type { CalculateWinner } from '#/models/enumerations';
import { FinalScoringState } from '#/models/final_scoring_state';
import { PlayState } from '#/models/play_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { PlaysModule } from '#/modules/plays_module';
import { getStandingsBySeat } from '#/statistics/standings';
import type { AppState } from '#/store/app_state';
import { LoadFinalScoringInCurrentPlayAction } from '#/store/current_play';
import { PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/**
 * The score sheet of the open play. Points are stored as they are entered; the results of the play change
 * only when the user takes over the totals. A `resultId` is the id of a player's result in the play, as there
 * may be several anonymous players. All members of a team store the team's points.
 */
export const FinalScoringContainerViewModel = {
  select: ({ currentPlay }: AppState) => ({
    finalScoringCategories: currentPlay.finalScoringCategories,
    finalScorings: currentPlay.finalScorings,
  }),

  operations(app: App) {
    const { store, repository } = app;
    const sheets = () => store.getState().currentPlay.finalScorings;
    const show = (changed: readonly FinalScoringState[]) =>
      store.dispatch(LoadFinalScoringInCurrentPlayAction(changed));
    return {
      async onLoad(): Promise<void> {
        const { play, finalScoringCategories } = store.getState().currentPlay;
        if (!play) return;
        const ids = finalScoringCategories.map(({ id }) => id);
        const loaded = await Promise.all(
          getStandingsBySeat(play).map(async ({ result, team }): Promise<FinalScoringState> => {
            const column = { playersPlays: result, team };
            const rows = await Promise.all(
              resultsOf(play, column).map(each =>
                repository.finalScoringService.getFinalScoringsCategoriesByPlayerId(each.id, ids),
              ),
            );
            const pointsOf = (id: number) =>
              rows.flat().find(row => row.categoryId === id && row.points !== null)?.points ?? null;
            return {
              ...column,
              categories: finalScoringCategories.map(category => ({
                ...category,
                points: pointsOf(category.id),
              })),
              winner: result.winner,
            };
          }),
        );
        // Points that were entered before a restart may have no winner yet.
        const isInPlay = loaded.every(sheet => getScore(sheet) === sheet.playersPlays.score);
        show(isInPlay ? loaded : withWinners(loaded, play));
      },

      async onChangePoints(
        resultId: number,
        categoryId: number,
        points: number | null,
      ): Promise<void> {
        const { play } = store.getState().currentPlay;
        if (!play) return;
        const column = sheets().find(({ playersPlays }) => playersPlays.id === resultId);
        await repository.transaction(async ({ finalScoringService }) => {
          for (const { id } of column ? resultsOf(play, column) : []) {
            const scoring = { id: null, playerId: id, categoryId, points };
            const changed = await finalScoringService.updateFinalScoringsPoints(
              id,
              categoryId,
              points,
            );
            if (changed === 0) await finalScoringService.addFinalScoring(scoring);
          }
        });
        const { calculateWinner } = play.game;
        const before = sheets();
        const changed = before.map(sheet =>
          sheet.playersPlays.id === resultId ? withPoints(sheet, categoryId, points) : sheet,
        );
        // As long as the same are the best, who has won stays as the user has it.
        const isDecided =
          before.some(({ winner }) => winner) &&
          dequal(findBest(before, calculateWinner), findBest(changed, calculateWinner));
        show(isDecided ? changed : withWinners(changed, play));
      },

      /** Only the players know what breaks a tie. Who is not marked then has not won. */
      onToggleWinner(resultId: number): void {
        const changed = sheets().map(({ winner, ...sheet }) => ({
          ...sheet,
          winner: sheet.playersPlays.id === resultId ? !winner : (winner ?? false),
        }));
        show(changed);
      },

      /** Whether the play has other results than the sheet. */
      async hasChanges(): Promise<boolean> {
        const { play: shown, finalScorings } = store.getState().currentPlay;
        const play = shown && (await PlaysModule.getPlaysById(app, shown.id));
        return play !== null && finalScorings.some(sheet => differs(play, sheet));
      },

      async onSaveInPlay(): Promise<void> {
        const finalScorings = sheets();
        const editor = new PlayEditor(app);
        await editor.edit({
          async store({ playsService }, play) {
            for (const sheet of finalScorings) {
              for (const { id } of resultsOf(play, sheet)) {
                await playsService.updatePlayerPlayScoreAndWinner(
                  id,
                  getScore(sheet),
                  sheet.winner,
                );
              }
            }
          },
        });
      },
    };
  },
};

/** Plays have whole scores. Adding 0 spares the user a "-0". */
function getScore(sheet: FinalScoringState): number | null {
  const total = FinalScoringState.getTotal(sheet);
  return total === null ? null : Math.trunc(total) + 0;
}

const differs = (play: PlayState, sheet: FinalScoringState): boolean =>
  resultsOf(play, sheet).some(
    ({ score, winner }) =>
      score !== getScore(sheet) || (winner ?? false) !== (sheet.winner ?? false),
  );

/** The results in the play that a column stands for. */
const resultsOf = (
  play: PlayState,
  { playersPlays, team }: Pick<FinalScoringState, 'playersPlays' | 'team'>,
): readonly PlayersPlaysState[] =>
  team
    ? PlayState.getPlayersByTeam(play, team.team)
    : play.players.filter(({ id }) => id === playersPlays.id);

const withPoints = (
  sheet: FinalScoringState,
  categoryId: number,
  points: number | null,
): FinalScoringState => ({
  ...sheet,
  categories: sheet.categories.map(category =>
    category.id === categoryId ? { ...category, points } : category,
  ),
});

/**
 * The best total wins, and several of them share the victory until the user says who really won. No points
 * tell whether the players have beaten the game.
 */
function withWinners(
  sheets: readonly FinalScoringState[],
  play: PlayState,
): readonly FinalScoringState[] {
  if (PlayState.isAgainstGame(play)) return sheets;
  const best = findBest(sheets, play.game.calculateWinner);
  return sheets.map(sheet => ({ ...sheet, winner: best.includes(sheet.playersPlays.id) }));
}

/** The ids of the results with the best total. */
function findBest(sheets: readonly FinalScoringState[], rule: CalculateWinner): number[] {
  const totals = sheets.map(FinalScoringState.getTotal);
  const known = totals.filter(total => total !== null);
  const best = rule === 'HIGHER_SCORES' ? Math.max(...known) : Math.min(...known);
  return sheets
    .filter((_, position) => totals[position] === best)
    .map(({ playersPlays }) => playersPlays.id);
}
