/*
 * Shows what the database holds, lists entries that stand out, and offers ways to mark, delete or
 * clear them. One reading supplies the figures for all four groups, so counts, disabled items and
 * questions rest on the same snapshot. Changes go through the view model, and the helpers at the
 * end report the outcome as a count or an error. Deletions of plays and pictures and the emptying
 * of the database ask first, whereas clearing the cache runs at once.
 */
import { type App, useApp } from '#/app/app';
import { showErrorSnackbar, showGenericErrorSnackbar, showSnackbar } from '#/app/feedback';
import { useReading } from '#/app/use_reading';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LogsModule } from '#/platform/logs_module';
import type { Oddity } from '#/services/repositories/repository_maintenance_service';
import { whenBggFollows } from '#/sync/when_bgg_follows';
import { OddGamesDialog, OddPlaysDialog } from '#/ui/preferences/odd_entries';
import { PreferenceGroup, PreferenceItem } from '#/ui/preferences/preference_items';
import {
  type DatabaseFigures,
  DatabaseViewModel,
  readDatabase,
} from '#/ui/preferences/viewmodels/database_view_model';
import { deletion } from '#/ui/widgets/dialog/ask_to_delete';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Loading } from '#/ui/widgets/frames/loading';
import { Screen } from '#/ui/widgets/frames/screen';

/** The contents of the log, its oddities, and tools to tidy it up. */
export function DatabasePreferencesScreen() {
  const { texts } = useApp();
  // The names tell the reading which tables its figures depend on. Pictures are not among them,
  // which is why `reload` is passed to their group.
  const [figures, reload] = useReading(
    ['BoardGame', 'Plays', 'PlayersPlays', 'Cache'],
    readDatabase,
  );
  return (
    <Screen title={texts.text('database')}>
      {figures ? (
        <>
          <Games figures={figures} />
          <Plays figures={figures} />
          <Pictures figures={figures} onDeleted={reload} />
          <Others figures={figures} />
        </>
      ) : (
        <Loading />
      )}
    </Screen>
  );
}

type Props = { figures: DatabaseFigures };

function Games({ figures }: Props) {
  const { navigator, texts } = useApp();
  // The text carries a '0' as its placeholder, which is replaced by the number: with 4 expansions
  // the 4 takes its place. An empty list disables the item, so the dialog is not opened for
  // nothing.
  const line = (text: TextKey, oddity: 'gamesNotInBgg' | 'expansions') => (
    <PreferenceItem
      title={texts.replaceText(text, '0', figures[oddity].length)}
      disabled={figures[oddity].length === 0}
      onPressed={() => navigator.push(OddGamesDialog, { oddity, text })}
    />
  );
  return (
    <PreferenceGroup title={texts.replaceText('count_games', '0', figures.games.length)}>
      {line('games_not_in_bgg', 'gamesNotInBgg')}
      {line('count_expansions', 'expansions')}
    </PreferenceGroup>
  );
}

function Plays({ figures: { plays, countPlays, playsWithoutGame } }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(DatabaseViewModel);
  // The title shows `countPlays`, while the ids decide whether the item can be pressed. These are
  // separate figures, so don't derive one from the other.
  const line = (text: TextKey, oddity: Oddity) => (
    <PreferenceItem
      title={texts.replaceText(text, '0', plays[oddity].countPlays)}
      disabled={plays[oddity].ids.length === 0}
      onPressed={() => navigator.push(OddPlaysDialog, { oddity, text })}
    />
  );

  // Sets or clears the mark that keeps plays out of the statistics. Signed in, the change runs as
  // a followed job; otherwise it is made here and reported through `act`.
  const mark = async (
    title: TextKey,
    { ids, countPlays }: (typeof plays)[Oddity],
    noInStats: boolean,
  ) => {
    const message = noInStats ? 'warning_msg' : 'count_again_msg';
    // Looked up before the question, because its text becomes part of the message. `trim` removes
    // the joining space when that text is empty.
    const onBgg = await whenBggFollows(app, 'play', ids);
    const isSure = await navigator.push(SimpleAlertDialog, {
      icon: 'insights',
      title: texts.text(title),
      message: `${texts.replaceText(message, '0', countPlays)} ${onBgg}`.trim(),
    });
    if (!isSure) return;
    if (model.isSignedIn) {
      const result = await followJob(app, () => model.updatePlaysNoInStats(ids, noInStats));
      // Other results of the job get no message from here; the success text must not appear for a
      // job that did not complete.
      if (result === 'completed') say(app, 'plays_changed', countPlays);
    } else {
      await act(app, 'plays_changed', async () => {
        // The update is awaited before the count is returned, so a failure reaches `act` and no
        // success is announced.
        await model.updatePlaysNoInStatsHere(ids, noInStats);
        return countPlays;
      });
    }
  };
  const marking = (title: TextKey, found: (typeof plays)[Oddity], noInStats: boolean) => (
    <PreferenceItem
      icon="insights"
      title={texts.text(title)}
      subtitle={texts.replaceText('count_plays', '0', found.countPlays)}
      disabled={found.ids.length === 0}
      onPressed={() => mark(title, found, noInStats)}
    />
  );
  const deleteLost = () =>
    askAndAct(app, 'plays_with_errors_no_game_id', 'count_plays', playsWithoutGame.countPlays, {
      done: 'plays_deleted',
      // The number announced comes from the figures read earlier, not from the deletion itself. It
      // is the same number the question named.
      run: async () => {
        await model.deletePlaysByIds(playsWithoutGame.ids);
        return playsWithoutGame.countPlays;
      },
    });
  return (
    <PreferenceGroup title={texts.replaceText('count_plays', '0', countPlays)}>
      {line('count_plays_with_quantity_more_1', 'repeated')}
      {line('count_plays_with_0_players', 'withoutPlayers')}
      {model.isSignedIn && line('count_plays_no_connected_to_bgg', 'notOnBgg')}
      {line('count_plays_online', 'online')}
      {line('count_plays_without_winner', 'withoutWinner')}
      {line('count_plays_no_in_stats', 'noInStats')}
      {marking('add_plays_without_winner_to_no_in_stats', plays.withoutWinner, true)}
      {marking('all_plays_to_no_in_stats', plays.noInStats, false)}
      {playsWithoutGame.ids.length > 0 && (
        <PreferenceItem
          icon="delete"
          title={texts.text('plays_with_errors_no_game_id')}
          subtitle={texts.replaceText('count_plays', '0', playsWithoutGame.countPlays)}
          onPressed={deleteLost}
        />
      )}
    </PreferenceGroup>
  );
}

function Pictures({ figures, onDeleted }: Props & { onDeleted: () => Promise<void> }) {
  const app = useApp();
  const { navigator, texts } = app;
  const { deleteDownloadedImages, deleteUnnecessaryImages } = useViewModel(DatabaseViewModel);
  // `run` has to resolve to the number of pictures deleted, since `askAndAct` compares it with
  // `count`.
  const item = (title: TextKey, count: number, run: () => Promise<number>) => (
    <PreferenceItem
      icon="delete"
      title={texts.text(title)}
      subtitle={texts.replaceText('count_images', '0', count)}
      disabled={count === 0}
      onPressed={async () => {
        // `askAndAct` handles errors of `run` itself, so the reload below also follows a failed
        // deletion, and a declined question as well.
        await askAndAct(app, title, 'count_images', count, { done: 'images_deleted', run });
        await onDeleted();
      }}
    />
  );
  const { countDownloadedImages, countUnnecessaryImages } = figures;
  return (
    <PreferenceGroup title={texts.text('download_images')}>
      <PreferenceItem
        icon="image"
        title={texts.text('view_download_images')}
        onPressed={() => navigator.push('/gallery-list')}
      />
      {item('download_images_delete', countDownloadedImages, deleteDownloadedImages)}
      {item('clean_images', countUnnecessaryImages, deleteUnnecessaryImages)}
    </PreferenceGroup>
  );
}

function Others({ figures: { games, countPlays, countCaches } }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const { importsDaily, deleteAllCaches, emptyDatabase } = useViewModel(DatabaseViewModel);
  // Used for the question and again for the success message, so both name the same amounts.
  const amounts = { '%%GAMES%%': games.length, '%%PLAYS%%': countPlays };
  // `importsDaily &&` yields false when there is no daily import. The filter drops it, so the word
  // "false" does not end up in the message.
  const empty = async () => {
    const isSure = await navigator.push(SimpleAlertDialog, {
      ...deletion,
      title: texts.text('empty_database'),
      message: [
        texts.replaceSomeText('empty_database_dialog_msg', amounts),
        importsDaily && texts.text('daily_sync_bgg_ends'),
      ]
        .filter(Boolean)
        .join(' '),
    });
    if (!isSure) return;
    // A running job would add rows that refer to deleted ones.
    if (app.progress.progress.workingInBackground) {
      // This check comes after the answer, so a job that began while the question stood open
      // counts as well.
      showSnackbar(app, texts.text('job_busy'), { error: true });
      return;
    }
    try {
      await emptyDatabase();
      // The amounts belong to the render in which the item was pressed. They still hold the old
      // numbers here, even if the page has since been redrawn with an empty database.
      showSnackbar(app, texts.replaceSomeText('empty_database_succesfull', amounts));
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      showErrorSnackbar(app, error);
    }
  };
  return (
    <PreferenceGroup title={texts.text('others')}>
      <PreferenceItem
        icon="cleaning_services"
        title={texts.text('clear_cache')}
        subtitle={texts.replaceText('clear_cache_msg', '0', countCaches)}
        disabled={countCaches === 0}
        onPressed={() => act(app, 'cache_cleared', deleteAllCaches)}
      />
      <PreferenceItem
        icon="delete_forever"
        title={texts.text('empty_database')}
        subtitle={texts.text('empty_database_msg')}
        onPressed={empty}
      />
    </PreferenceGroup>
  );
}

const say = (app: App, text: TextKey, count: number) =>
  showSnackbar(app, app.texts.replaceText(text, '0', count));

/** Says how much was done, or that something went wrong. */
async function act(app: App, done: TextKey, run: () => Promise<number>): Promise<void> {
  // An error from `run` skips the success message, is logged and shown, and is not thrown on.
  // Callers therefore continue after `act` either way and cannot tell from it whether the work
  // succeeded.
  try {
    say(app, done, await run());
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    showErrorSnackbar(app, error);
  }
}

/** The same for what does not come back: first it says how much there is to lose. */
async function askAndAct(
  app: App,
  title: TextKey,
  amount: TextKey,
  count: number,
  { done, run }: { done: TextKey; run: () => Promise<number> },
): Promise<void> {
  const { navigator, texts } = app;
  // `deletion` is spread first so that the title and message given here win over any it may
  // contain.
  const isSure = await navigator.push(SimpleAlertDialog, {
    ...deletion,
    title: texts.text(title),
    message: texts.replaceText(amount, '0', count),
  });
  if (!isSure) return;
  await act(app, done, async () => {
    const deleted = await run();
    // Fewer deleted than announced counts as a partial failure. With a `count` of 10 and 7
    // deleted, the generic error is shown first, and then `act` reports the 7.
    if (deleted < count) showGenericErrorSnackbar(app);
    return deleted;
  });
}
