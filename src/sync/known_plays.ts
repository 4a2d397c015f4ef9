/*
 * Brings plays that the log already has up to date with what BGG lists. `findChanged` first picks
 * the rows worth reading in full; `takeOver` then lays BGG's version over the one here, with the
 * versions BGG was told of as the common ground. The columns, the results and the notes of what
 * was told are all written in one transaction, so that the next import starts from notes that fit
 * the plays.
 */
import { dequal } from 'dequal';
import { groupBy } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { type Alias, PlayChanges } from '#/models/play_changes';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { takenOver } from '#/models/told';
import { differences } from '#/modules/jobs/differences';
import { getAliases } from '#/modules/merge_players';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';

/**
 * Takes over what BGG says of plays that the log has: length, quantity, comments, and what the players
 * have scored. Who played, where and when can be told better here than on BGG, so that stays; and so
 * does what was changed here and BGG has yet to hear or to list.
 */
export const updateKnownPlays = (services: Services, plays: readonly PlayRef[]): Promise<void> =>
  services.repository.transaction(async tx => {
    const { bggChangesService, bggNotesService, importService } = tx;
    const noted = new Map(
      (await bggChangesService.getChanges('play')).map(change => [change.entryId, change]),
    );
    const listed = new Map(plays.map(play => [play.id, play]));
    const rows = await findChanged(tx, listed, noted);
    const rowOf = new Map(rows.map(row => [row.id, row]));
    const lastImport = await bggNotesService.getNote('import');
    const aliases = await getAliases(tx);
    // Without a note of an import this is false, and results are treated as if none had ever been
    // taken over.
    const isAware = lastImport?.data.knowsResults ?? false;

    const changes: [number, Partial<PlaysRepository>][] = [];
    const results: [number, Partial<PlayersPlaysRepository>][] = [];
    for (const play of await readPlays(tx, rows)) {
      const [row, there] = [rowOf.get(play.id), listed.get(play.bggPlayId)];
      if (!row || !there) continue;
      const change = noted.get(play.id);
      const taken = takeOver(play, there, change, aliases);
      changes.push(...differences(row, taken.facts));
      // With a noted change the results are taken over at once, and the note keeps what BGG has
      // heard by now.
      if (change) {
        await bggChangesService.setData(change, { ...change.data, ...taken.told });
      } else if (!isAware && taken.results.length > 0) {
        // Older versions left the results alone: those here count until BGG gets others.
        const { told } = taken.told;
        // If a player has 10 here and 12 on BGG, the 10 stays, and the play as it is here is noted
        // as the last version told.
        await bggChangesService.note('play', play.id, {
          username: null,
          data: { told: [...told, PlayTexts.of(play)], isHeard: false, sent: null, refusal: '' },
        });
        // Only the results are held back; the facts of this play are already among the changes.
        continue;
      }
      results.push(...taken.results);
    }
    await importService.updatePlays(changes);
    await importService.updateResults(results);
    if (lastImport) {
      // Set after all plays have been gone through, since it closes the branch above for later
      // imports.
      await bggNotesService.setData(lastImport, { ...lastImport.data, knowsResults: true });
    }
  });

/** The few plays of which BGG says something else, and those that BGG was told of lately. */
async function findChanged(
  { playsService }: RepositoryService,
  listed: ReadonlyMap<number | null, PlayRef>,
  noted: ReadonlyMap<number, unknown>,
): Promise<Stored<PlaysRepository>[]> {
  const results = groupBy(await playsService.getPlayersPlays(), ({ playId }) => playId);
  // Sorted text makes the order at the table irrelevant: a winner with 12 and a loser without a
  // score give ",false 12,true" whichever comes first.
  const textOf = (scores: readonly (readonly [score: number | null, win: boolean])[]) =>
    scores.map(String).sort().join(' ');
  return (await playsService.getAllPlays()).filter(row => {
    // `listed` may hold a play under null, so a row without a BGG id must be stopped before the
    // lookup.
    const play = row.bggPlayId && listed.get(row.bggPlayId);
    if (!play) return false;
    const own = (results.get(row.id) ?? []).map(each => [each.score, each.winner === 1] as const);
    const there = play.players.map(({ score, win }) => [score, win] as const);
    return (
      noted.has(row.id) ||
      textOf(own) !== textOf(there) ||
      differences(row, factsOf(PlayTexts.ofListed(play).facts)).length > 0
    );
  });
}

/** What changes in the play, and what BGG is known to have heard of it by then. */
function takeOver(
  play: PlayState,
  listed: PlayRef,
  change: BggChange<'play'> | undefined,
  aliases: readonly Alias[],
) {
  const here = PlayTexts.of(play);
  const there = PlayTexts.ofListed(listed);
  // Without a noted change the play as it is here counts as told and heard.
  const { told, isHeard } = change
    ? PlayChanges.toldOf(change, here)
    : { told: [here], isHeard: true };
  const laid = PlayChanges.layOver(there, here, { told, isHeard }, aliases);
  // Ids are matched by position, so `here.players` must keep the order of `play.players`; the laid
  // version is searched by key. Who has the same score and win there gives no result.
  const results = play.players.flatMap(({ id }, index) => {
    const own = here.players[index];
    const result = laid.players.find(({ key }) => key === own?.key);
    if (!own || !result || (result.score === own.score && result.win === own.win)) return [];
    return [{ id, key: own.key, score: result.score ?? '', win: result.win }];
  });
  const { quantity, length, comments, nowinstats } = laid.facts;
  const latest = told.at(-1);
  // Built on the last version told, not on the play here: players whose result does not change
  // keep what that version says. With nothing told there is nothing to build on.
  const heard = latest && {
    facts: takenOver(there.facts, { quantity, length, comments, nowinstats }, latest.facts),
    players: latest.players.map(player => {
      const { score, win } = results.find(({ key }) => key === player.key) ?? player;
      return { ...player, score, win };
    }),
  };
  // An empty score is turned into null by hand, because `Number('')` would make it 0. The list of
  // versions grows only if the new one differs from the last.
  return {
    facts: factsOf(laid.facts),
    results: results.map(({ id, score, win }): [number, Partial<PlayersPlaysRepository>] => [
      id,
      { score: score === '' ? null : Number(score), winner: Number(win) },
    ]),
    told: { told: heard && !dequal(heard, latest) ? [...told, heard] : told, isHeard },
  };
}

/**
 * Serves both the comparison in `findChanged` and the update, so both see the same columns. The
 * text "90" becomes 90, and an empty one 0.
 */
const factsOf = ({ quantity, length, comments, nowinstats }: PlayTexts['facts']) => ({
  quantity: Number(quantity),
  length: Number(length),
  notes: comments,
  noInStats: Number(nowinstats),
});
