/*
 * Brings the plays of an account from BGG into the log. The listed plays are first compared with
 * those already here; what stays unknown is added, and at the end all of them are pulled, a second
 * time if the user settles the doubts. Games come before plays, because a play is stored with the
 * id of its game and is left out without one. The progress message is renewed while the list is
 * read and while plays are written.
 */
import { getQuantityPlays } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import type { ErrorRef } from '#/models/responses/either_ref';
import { orFail } from '#/modules/jobs/job';
import { loadGames } from '#/modules/jobs/load_games';
import { findOrAddLocation, inShort } from '#/modules/locations';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { NewPlay } from '#/services/repositories/repository_import_service';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { AskYesOrNo } from '#/sync/accounts';
import { noteFormerNames } from '#/sync/former_names';
import { toColumns, toResult } from '#/sync/local_version';
import { readPeople } from '#/sync/people';
import { pullPlays } from '#/sync/pull_plays';
import { readRemotePlays } from '#/sync/read_remote';
import { recognisePlays } from '#/sync/sent_plays';
import { noteShown } from '#/sync/shown_versions';
import { withPlays } from '#/sync/with_plays';

/** Few enough for a progress bar to move, many enough to be quick. */
const PLAYS_AT_ONCE = 250;

/**
 * A play that has an id on BGG. `importPlays` filters out those with null, so that `addPlays` can
 * sort by the id and store it as `bggPlayId`.
 */
type Play = PlayRef & Readonly<{ id: number }>;

/**
 * `usesBgg` asks whose version of a play holds if nobody knows which one is newer; without an answer both stay.
 * Gives the error that kept games, and so their plays, away; how many plays BGG does not list; and how
 * many are left out, without an error because BGG no longer describes their games.
 */
export async function importPlays(
  services: Services,
  username: string,
  usesBgg: AskYesOrNo,
): Promise<Readonly<{ error: ErrorRef | null; unlisted: number; leftOut: number }>> {
  showPlays(services);
  const remote = await readRemotePlays(services, username, (loaded, total) =>
    showPlays(services, loaded, total),
  );
  const { items, countUnlisted, gone } = orFail(remote);
  const plays = items.filter((play): play is Play => play.id !== null);
  LogsModule.logWarnToSync(`plays in BGG: ${plays.length}`);
  const { unknown } = await recognisePlays(services, plays, username, gone);
  // This has to come before `addPlays`, which skips a play whose game it cannot find.
  const error = await addHiddenGames(
    services,
    plays.map(({ gameId }) => gameId),
  );
  await noteFormerNames(services.repository, plays, username);
  // The set compares objects, not ids: `unknown` has to hold the very objects of `plays`, or a new
  // play would also be passed on as an earlier one.
  const isUnknown = new Set(unknown);
  const leftOut = await addPlays(
    services,
    unknown,
    plays.filter(play => !isUnknown.has(play)),
  );
  await noteShown(services, plays);
  const undecided = await pullPlays(services, username, plays);
  if (undecided.length > 0) {
    const { texts } = services;
    // A set, so that a text in doubt for many plays is named once in the question.
    const doubts = new Set(undecided.flatMap(({ doubts }) => doubts));
    const question = texts.replaceSomeText('bgg_says_otherwise', {
      '%plays%': getQuantityPlays(undecided),
      '%texts%': [...doubts].map(text => texts.text(text)).join(', '),
    });
    const isWanted = await usesBgg(withPlays(texts, question, undecided));
    // False is an answer too and pulls again with 'local'; only null skips the second pull. That
    // pull gets all plays again, not just the undecided ones.
    if (isWanted !== null) {
      await pullPlays(services, username, plays, isWanted ? 'remote' : 'local');
    }
  }
  return { error, unlisted: countUnlisted, leftOut };
}

/**
 * Both numbers are null as long as nobody knows how long the list is.
 */
const showPlays = (
  { progress, texts }: Services,
  itemsDownloaded: number | null = null,
  itemsForDownloading: number | null = null,
): void =>
  progress.changeMessages(texts.text('notif_download_plays'), {
    itemsDownloaded,
    itemsForDownloading,
  });

/** Games that were played but are not in the collection. */
export async function addHiddenGames(
  services: Services,
  bggIds: readonly number[],
): Promise<ErrorRef | null> {
  const { repository } = services;
  // Hidden games have to be read too, or a game hidden by an earlier import would count as missing
  // and be added again.
  const rows = await repository.gamesService.getGames({ onlyVisible: false });
  const known = new Set(rows.map(({ bggId }) => bggId));
  // Many plays share a game, and ids of 0 or less name none: [13, 13, 0, 42] with 42 in the log
  // leaves [13].
  const missing = [...new Set(bggIds)].filter(bggId => bggId > 0 && !known.has(bggId));
  LogsModule.logWarnToSync(`games not in collection but in plays: ${missing.length}`);
  return loadGames(services, missing, games =>
    repository.importService.addGames(
      games.map(game => ({ ...GameRepository.fromBoardGame(game, null), visible: 0 })),
    ),
  );
}

/** Gives how many could not be added for want of their games. */
async function addPlays(
  services: Services,
  plays: readonly Play[],
  earlier: readonly Play[],
): Promise<number> {
  if (plays.length === 0) return 0;
  const { repository } = services;
  const people = await readPeople(repository, plays, earlier);
  // Locations already looked up, by their short form, so plays at one place ask the log only once.
  const places = new Map<string, number | null>();
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const gameIds = new Map(games.filter(GameState.hasBggId).map(({ bggId, id }) => [bggId, id]));

  // BGG gives the newest first, and here the play that was added last counts as the latest of its day.
  const inOrder = plays.toSorted((a, b) => a.id - b.id);
  const newPlays: NewPlay[] = [];
  for (const play of inOrder) {
    const gameId = gameIds.get(play.gameId);
    // The play is skipped before its people and its place are looked up, so a play that is left
    // out adds neither.
    if (gameId === undefined) {
      LogsModule.logWarnToSync(
        `Play not added. Game '${play.gameName} (${play.gameId})' not found on database`,
      );
      continue;
    }
    const findPerson = await people.findOrAdd(play.texts.players);
    const place = inShort(play.location);
    // `has` and not the value is asked, because null can be a stored result as well.
    if (!places.has(place)) {
      const find = (tx: RepositoryService) => findOrAddLocation(tx, play.location);
      places.set(place, await repository.transaction(find));
    }
    newPlays.push({
      play: {
        ...toColumns(play.texts.facts),
        gameId,
        locationId: places.get(place) ?? null,
        playDate: play.date,
        online: 0,
        bggPlayId: play.id,
      },
      results: play.texts.players.map(player => ({
        ...toResult(player),
        playerId: findPerson(player).id,
      })),
    });
  }

  // With 600 plays the slices hold 250, 250 and 100, and the message shows 0, 250 and 500 before
  // each of them.
  for (let done = 0; done < newPlays.length; done += PLAYS_AT_ONCE) {
    showPlays(services, done, newPlays.length);
    await repository.importService.addPlays(newPlays.slice(done, done + PLAYS_AT_ONCE));
  }
  // Both lists are measured by `getQuantityPlays`, so the result is in the same unit as other
  // numbers of plays shown to the user, not a count of skipped rows.
  return getQuantityPlays(plays) - getQuantityPlays(newPlays.map(({ play }) => play));
}
