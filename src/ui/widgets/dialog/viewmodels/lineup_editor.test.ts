/*
 * Checks what the caller of a `LineupEditor` is told when players come and go, when teams are
 * switched on and off, and when storing fails. `open` gives the editor listeners that write each
 * call as a short string into one list. A test taps first and then compares that list with the
 * calls it expects, in their order. `stored` waits until nothing is being stored and empties the
 * list, so each expectation covers only what came since the one before.
 */
import { expect, test, vi } from 'vitest';
import { testPlayer } from '#/models/test_records';
import { LineupEditor } from './lineup_editor';
import type { Lineup } from './seats';

const ana = testPlayer(1, { name: 'Ana' });
const bob = testPlayer(2, { name: 'Bob' });
const zoe = testPlayer(3, { name: 'Zoe' });
const anonymous = testPlayer(8, { name: '?', isAnonymous: true });
const automa = testPlayer(9, { name: '!', isAutoma: true });

type Values = { lineup?: Partial<Lineup>; store?: () => Promise<unknown> };

/** An open dialog, and what its caller was told, like "+Ana 2", "-Bob" and "1: Ana Bob | 2: Zoe". */
function open({ lineup = {}, store = async () => {} }: Values = {}) {
  const told: string[] = [];
  // The entry is written after `store` has ended, so a call that fails leaves no trace in the
  // list.
  const tell = (sign: string) => async (player: { name: string }, team: number | null) => {
    await store();
    told.push(`${sign}${player.name}${team === null ? '' : ` ${team}`}`);
  };
  const names = (players: readonly { name: string }[]) => players.map(({ name }) => name).join(' ');
  const onChanged = ({ useTeams, players, teams }: Lineup) =>
    told.push(
      useTeams
        ? teams.map(({ team, players }) => `${team}: ${names(players)}`).join(' | ')
        : names(players),
    );
  const onFailed = vi.fn();
  const editor = new LineupEditor(
    { useTeams: false, players: [], teams: [], ...lineup },
    { onChanged, onAddPlayer: tell('+'), onRemovePlayer: tell('-') },
    onFailed,
  );
  const remove = (id: number, team?: number) => {
    // The seat must be the very object that the editor shows, because `editor.remove` compares by
    // identity: a copy with the same player and team would remove nothing.
    const isMeant = (seat: { player: { id: number }; team: number }) =>
      seat.player.id === id && (team === undefined || seat.team === team);
    const seat = editor.shown.seats.find(isMeant);
    if (!seat) throw new Error(`${id} has no seat`);
    editor.remove(seat);
  };
  /** What the caller has been told since the last time, when all of it has been stored. */
  const stored = async () => {
    // `storing` is already true when `add` or `remove` returns, so this cannot pass before the
    // change has been handled.
    await vi.waitFor(() => expect(editor.shown.storing).toBe(false));
    return told.splice(0);
  };
  return { editor, remove, stored, onFailed };
}

test('quick taps reach a slow caller one after the other', async () => {
  // Each wait is shorter than the one before. Calls that ran at the same time would end in reverse
  // order, and the list would show it.
  const waits = [20, 10, 5, 1];
  const store = () => new Promise(done => setTimeout(done, waits.shift()));
  const { editor, remove, stored } = open({ store });
  editor.add([anonymous], 1);
  editor.add([zoe, ana], 1);
  remove(zoe.id);
  // The seats change at once, while the first call still waits. The anonymous player comes last
  // although "?" sorts before "A", since the nameless go behind all names.
  expect(editor.shown).toMatchObject({ seats: [{ player: ana }, { player: anonymous }] });
  expect(await stored()).toEqual(['+?', '?', '+Ana', '+Zoe', 'Ana Zoe ?', '-Zoe', 'Ana ?']);
});

test('players leave the team in which they are, and join the chosen one', async () => {
  // Team 3 is given before team 1, but the lineup that is told has them by number. The anonymous
  // player has two seats, and each uses up one place in the teams: the first gets team 3, the
  // second team 1.
  const winners = { team: 3, players: [ana, anonymous], winner: true, score: 7 };
  const losers = { team: 1, players: [anonymous, bob], winner: false, score: 2 };
  const lineup = {
    useTeams: true,
    players: [ana, bob, anonymous, anonymous],
    teams: [winners, losers],
  };
  const { editor, remove, stored } = open({ lineup });
  remove(anonymous.id, 1);
  expect(await stored()).toEqual(['-? 1', '1: Bob | 3: Ana ?']);
  remove(ana.id);
  editor.add([zoe], 2);
  expect(await stored()).toEqual(['-Ana 3', '1: Bob | 3: ?', '+Zoe 2', '1: Bob | 2: Zoe | 3: ?']);
});

test('teams take over everybody but automas, and leave nobody behind', async () => {
  // Bob was added before there was any team.
  const lineup = {
    players: [ana, bob],
    teams: [{ team: 1, players: [ana], winner: null, score: null }],
  };
  const { editor, remove, stored } = open({ lineup });
  // Bob is in no team, so his seat falls back to team 1.
  editor.add([automa, automa], 1);
  remove(ana.id);
  await stored();
  // The automas leave without a call of `onRemovePlayer`: only the new lineup is told. They do not
  // come back when the teams are switched off again.
  editor.setUseTeams(true);
  expect(await stored()).toEqual(['1: Bob']);
  editor.setUseTeams(false);
  expect(await stored()).toEqual(['Bob']);
});

test('a change that could not be stored ends the dialog', async () => {
  const error = new Error('disk full');
  const { editor, stored, onFailed } = open({ store: () => Promise.reject(error) });
  editor.add([ana], 1);
  // The failed call skips `onChanged` too, but `storing` still goes back to false, or this would
  // wait in vain.
  expect(await stored()).toEqual([]);
  expect(onFailed).toHaveBeenCalledExactlyOnceWith(error);
});
