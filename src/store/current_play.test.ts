/*
 * Checks two rules of the open play: leaving a league also clears the play's reference to it, and
 * expansions are not listed twice.
 */
import { expect, test } from 'vitest';
import { testGame, testLeague, testPlay } from '#/models/test_records';
import {
  AddExpansionCurrentPlayAction,
  CurrentPlayState,
  currentPlayStateReducer,
  LoadCurrentPlayAction,
  LoadLeagueInCurrentPlayAction,
  RemoveExpansionCurrentPlayAction,
  RemoveLeagueInCurrentPlayAction,
} from '#/store/current_play';

const after = (...actions: Parameters<typeof currentPlayStateReducer>[1][]) =>
  actions.reduce(currentPlayStateReducer, CurrentPlayState.init());

// The play also has a campaign, whose id 2 must survive when the league is taken away.
test('a play taken out of its league does not find its way back into it', () => {
  const state = after(
    LoadCurrentPlayAction(testPlay(1, { leagueId: 1, campaignId: 2 })),
    LoadLeagueInCurrentPlayAction(testLeague()),
    RemoveLeagueInCurrentPlayAction(),
  );
  expect(state.league).toBeNull();
  expect(state.play).toEqual(testPlay(1, { leagueId: null, campaignId: 2 }));
});

test('an expansion is listed once, by its BGG id', () => {
  // The third game has a local id of its own, 3, but shares BGG id 325 with the first, so it must
  // not be added.
  const [seafarers, cities] = [testGame(1, { bggId: 325 }), testGame(2, { bggId: 926 })];
  const added = [seafarers, cities, testGame(3, { bggId: 325 })].map(game =>
    AddExpansionCurrentPlayAction(game),
  );
  expect(after(...added).expansions).toEqual([seafarers, cities]);
  expect(after(...added, RemoveExpansionCurrentPlayAction(seafarers)).expansions).toEqual([cities]);
});
