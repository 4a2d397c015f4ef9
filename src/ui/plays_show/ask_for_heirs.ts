/*
 * Settles what happens to each result whose player is missing from a new lineup. One dialog per
 * result collects the answers in a map from result id to the player who takes it over, or to null
 * for nobody. After each answer the map goes back into `findLeaving`, so the next question builds
 * on those already answered. The play itself is not changed here: the caller receives the finished
 * map, or null.
 */
import type { App } from '#/app/app';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { findLeaving, type Heirs } from '#/ui/plays_show/viewmodels/change_lineup';
import { askToLeaveOut } from '#/ui/widgets/competition/ask_to_leave_out';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import type { Lineup } from '#/ui/widgets/players/viewmodels/seats';

/**
 * Asks about each result that would leave with its player: a guest may have become a friend, or somebody was
 * chosen by mistake. Null if the user goes back.
 */
export async function askForHeirs(
  app: App,
  play: PlayState,
  lineup: Lineup,
): Promise<Heirs | null> {
  const { navigator, texts } = app;
  const heirs = new Map<number, PlayerState | null>();
  for (;;) {
    const { leaving, candidates } = findLeaving(play, lineup, heirs);
    const [result] = leaving;
    // Questions stop when no result is left or when nobody remains who could take one over. In the
    // second case the results still leaving are named in a last confirmation, and refusing it
    // discards the answers given so far.
    if (!result || candidates.length === 0) {
      const names = leaving.map(({ player }) => ({ name: PlayerState.getName(texts, player) }));
      return (await askToLeaveOut(app, names, 'play_players_out_msg')) ? heirs : null;
    }
    const chosen = await navigator.push(SelectListDialog, {
      title: texts.text('who_has_result'),
      message: describe(texts, result),
      items: [
        ...candidates.map(player => PlayerState.getName(texts, player)),
        texts.text('nobody'),
      ],
    });
    // Compared with null because index 0, the first candidate, is a valid answer.
    if (chosen === null) return null;
    // "Nobody" comes after the candidates, so its index is past their end: with two candidates it
    // is 2, the lookup gives undefined and null is stored.
    heirs.set(result.id, candidates[chosen] ?? null);
  }
}

/**
 * Only a null score is left out, so a score of 0 still appears.
 */
const describe = (texts: BoardGamesLocalizations, { player, score, winner }: PlayersPlaysState) =>
  [
    PlayerState.getName(texts, player),
    ...(score === null ? [] : [texts.replaceText('count_score', '0', score)]),
    ...(winner ? [texts.text('winner')] : []),
  ].join(' · ');
