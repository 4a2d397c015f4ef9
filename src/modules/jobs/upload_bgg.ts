import { groupBy } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { isHalfUploaded } from '#/modules/jobs/import_collection';
import { JobError, type JobResult, loadCollection, orFail, runJob } from '#/modules/jobs/job';
import { sendAll, sendPlays, signIn } from '#/modules/jobs/send_all';
import { PlaysModule } from '#/modules/plays_module';
import { getRecentEdits } from '#/modules/recent_edits';
import type { Services } from '#/modules/services';
import { recogniseSentPlays } from '#/modules/unanswered_plays';
import { LogsModule } from '#/platform/logs_module';

type Game = Stored<GameRepository>;

/** Sends BGG what it lacks of the user's games and plays. It deletes nothing, here or there. */
export function performUploadBGG(services: Services): Promise<JobResult> {
  const { texts, store } = services;
  const { username } = store.getState().collectionBGG;
  const titles = {
    title: texts.replaceText('notif_upload_bgg_title', '%user%', username ?? ''),
    completed: 'notif_upload_completed_title',
    failed: 'notif_upload_error_title',
  } as const;
  return runJob(services, titles, async () => {
    const user = await signIn(services);
    const areGamesSent = await uploadGames(services, user);
    const arePlaysSent = await uploadPlays(services, user);
    if (!areGamesSent || !arePlaysSent) throw new JobError('bgg_refused_some', null);
  });
}

/** Tells whether BGG took them all. */
async function uploadGames(services: Services, user: BGGUserData): Promise<boolean> {
  const { bgg, repository } = services;
  const items = await loadCollection(services, user.username);
  const games = await repository.gamesService.getGamesInBGG();
  const onBgg = new Set<number | null>(items.map(({ id }) => id));
  const missing = games.filter(({ bggId }) => !onBgg.has(bggId));
  LogsModule.logWarnToSync(`games not in bgg: ${missing.length}`);

  const added = await sendAll(services, 'uploading_games', missing, nameOf, async ({ bggId }) => {
    return !EitherRef.hasErrors(await bgg.addGame(user, bggId ?? 0));
  });
  const newItems = added.length > 0 ? await loadCollection(services, user.username) : items;
  const areDescribed = await describeGames(services, user, games, newItems);
  // BGG may take a while to list what it was sent. Such a game gets its status next time.
  const listed = new Set<number | null>(newItems.map(({ id }) => id));
  return areDescribed && missing.every(({ bggId }) => listed.has(bggId));
}

const nameOf = ({ name }: Game): string => name;

/**
 * Links each game with its entry on BGG. New entries say nothing yet, so they get the user's status,
 * rating and notes first: once a game is linked, BGG's word counts.
 */
async function describeGames(
  services: Services,
  user: BGGUserData,
  games: readonly Game[],
  items: readonly ItemRef[],
): Promise<boolean> {
  const { bgg, repository } = services;
  const entries = groupBy(items, ({ id }) => id);
  const links = new Map<Game, ItemRef>();
  for (const game of games) {
    const [item, ...others] = entries.get(game.bggId ?? 0) ?? [];
    const isLinked = [item, ...others].some(entry => entry?.collid === game.bggCollId);
    if (item && !isLinked) links.set(game, item);
  }
  const toLink = [...links].filter(([game, item]) => !isHalfUploaded(game, item));
  await repository.importService.updateGames(
    toLink.map(([game, { collid }]) => [game.id, { bggCollId: collid }]),
  );

  const toDescribe = [...links].filter(([game, item]) => isHalfUploaded(game, item));
  const described = await sendAll(
    services,
    'updating_games_from_bgg',
    toDescribe,
    ([game]) => game.name,
    async ([game, { collid }]) => {
      const state = { ...GameState.fromRepository(game), bggCollId: collid };
      if (EitherRef.hasErrors(await bgg.updateGame(user, state))) return false;
      await repository.gamesService.updateCollId(game.id, collid);
      return true;
    },
  );
  return described.length === toDescribe.length;
}

/** Tells whether BGG took them all. */
async function uploadPlays(services: Services, { username }: BGGUserData): Promise<boolean> {
  const { bgg, repository, progress, texts } = services;
  progress.changeMessages(texts.text('uploading_plays'));
  const playsOnBgg = orFail(await bgg.userAllPagesPlays(username));
  await recogniseSentPlays(services, playsOnBgg);
  const ids = new Set(playsOnBgg.map(({ id }) => id));
  const plays = await PlaysModule.getAllPlays(services);
  const edits = await getRecentEdits(services, 'plays');
  const missing = plays.filter(
    ({ id, bggPlayId, game }) =>
      !ids.has(bggPlayId) &&
      GameState.hasBggId(game) &&
      // BGG took it while its list was on the way, or does not list it yet.
      !(bggPlayId && edits.get(id)),
  );
  LogsModule.logWarnToSync(`plays in bgg: ${ids.size} - missing there: ${missing.length}`);
  // The user has deleted them there: BGG could no longer replace them, but takes them as new ones.
  const deleted = missing.filter(({ bggPlayId }) => bggPlayId);
  await repository.importService.updatePlays(deleted.map(({ id }) => [id, { bggPlayId: null }]));
  return sendPlays(
    services,
    missing.map(({ id }) => id),
  );
}
