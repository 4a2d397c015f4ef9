/*
 * Turns the plays of one game in a league into a percentage and a text, and draws them as a bar
 * with a line below. GameProgress gets both from getProgress, and LeagueShowScreen calls the same
 * function for the subtitles of its game dialog, so the two places agree.
 */
import { useTexts } from '#/app/app';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { GameState } from '#/models/game_state';
import { LeagueState } from '#/models/league_state';
import css from '#/ui/leagues/game_progress.module.css';
import { BarProgressBackground } from '#/ui/widgets/decoration/bar_progress_background';
import { Typography } from '#/ui/widgets/elements/typography';

/** How much of a game the league has played. */
export function getProgress(
  texts: BoardGamesLocalizations,
  league: LeagueState,
  game: GameState,
): { percentage: number; text: string } {
  const { numberOfPlaysByGame } = league;
  const played = LeagueState.getPlayed(league, game);
  // One play out of 2 gives 1 * 100 / 2 = 50. The division needs numberOfPlaysByGame to be at
  // least 1, which is the minimum of the slider in NumberOfPlays.
  return {
    percentage: (played * 100) / numberOfPlaysByGame,
    text: texts.replaceSomeText('played_difference', {
      '%%PLAYED%%': played,
      '%%PLAYS%%': numberOfPlaysByGame,
    }),
  };
}

type Props = { league: LeagueState; game: GameState };

export function GameProgress({ league, game }: Props) {
  const { percentage, text } = getProgress(useTexts(), league, game);
  return (
    <>
      <div className={css.bar}>
        <BarProgressBackground percentage={percentage} />
      </div>
      <Typography variant="small" component="div">
        {text}
      </Typography>
    </>
  );
}
