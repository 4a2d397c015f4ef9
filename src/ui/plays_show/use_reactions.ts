/*
 * Wraps each change of the results to react to what it did. It compares the play in the store
 * before and after: first it settles whether the winner is open, then it looks for news such as a
 * victory of the user or finished results. The news leads to confetti and to a question about the
 * length. Callers must pass their change as a function, because the state before it has to be read
 * first.
 */
import { useContext, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext } from '#/app/entry';
import { showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { manipulateColor } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { grey } from '#/res/hues';
import { getNews, getStandings, isWinnerOpen, isWinnerTakenBack } from '#/statistics/standings';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { WinnersSheet } from '#/ui/plays_show/winners_sheet';
import { proposedLength } from '#/ui/widgets/plays/play_length';

/** Runs a change of the results, and asks who has won if that is open then. */
export type ChangeResults = (
  change: () => Promise<unknown>,
  /** The user has said in it who has won. */
  isDecided?: boolean,
) => Promise<void>;

/** Shows confetti when the user has won. After results were entered, it asks once how long the game took. */
export function useReactions({ onChangeLength, onChangeResult }: PlayShowModel, game: GameState) {
  const app = useApp();
  const { store, snackBars, texts } = app;
  const [showFireworks, setShowFireworks] = useState(false);
  // A ref, because it must outlast renders but need not cause one.
  const durationPromptShown = useRef(false);
  const page = useContext(EntryIdContext);
  const color = toColor(game.darkMutedColor) ?? manipulateColor(grey[500], 0.8);

  const askForLength = ({ playDate, length }: PlayState) => {
    // Null means there is no length to propose. For 135 minutes the text gets 2 hours and 15
    // minutes.
    const minutes = proposedLength(playDate, length);
    if (durationPromptShown.current || minutes === null) return;
    // Set on showing, not on answering, so an ignored question does not come back with the next
    // score.
    durationPromptShown.current = true;
    snackBars.show({
      text: texts.replaceSomeText('duration_play', {
        '%HOURS%': Math.trunc(minutes / 60),
        '%MINS%': minutes % 60,
      }),
      color,
      milliseconds: 15_000,
      page,
      action: { label: texts.text('yes'), run: () => onChangeLength(minutes) },
    });
  };

  const changeResults: ChangeResults = async (change, isDecided = false) => {
    // Reads the store anew on each call, as the play may be another object after the change.
    const getPlay = () => store.getState().currentPlay.play;
    const before = getPlay();
    const isWanted = stillHere(app);
    await change();
    const changed = getPlay();
    // `isDecided` switches off both checks. Otherwise the victory the user has just set could be
    // cleared again.
    const isOpen = before && changed && !isDecided && isWinnerOpen(before, changed);
    const isTakenBack = before && changed && !isDecided && isWinnerTakenBack(before, changed);
    // In both cases each standing with a true or false winner goes back to null. The sheet opens
    // just for an open winner, and not if the user has left the page.
    if (isOpen || isTakenBack) {
      // Until it is answered, the page asks who has won.
      const answers = getStandings(changed).filter(({ result }) => result.winner !== null);
      await Promise.all(answers.map(standing => onChangeResult(standing, { winner: null })));
      if (isOpen && isWanted()) await app.navigator.push(WinnersSheet);
    }
    // Read once more, since the sheet may have named the winner by now. The news then covers the
    // whole step from `before` to the final answer.
    const after = getPlay();
    if (!before || !after) return;
    const { ownerWon, isEntered } = getNews(before, after);
    if (ownerWon) {
      showSnackbar(app, texts.text('congratulations'), { color, icon: 'emoji_events' });
      setShowFireworks(true);
    }
    if (isEntered) askForLength(after);
  };

  // The colour doubles as the switch: null means no fireworks.
  return { changeResults, fireworks: showFireworks ? color : null };
}
