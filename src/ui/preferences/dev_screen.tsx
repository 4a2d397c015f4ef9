/*
 * Gathers tools for inspecting and resetting the app's data, trying out BGG imports and
 * comparisons, and changing hidden settings. The database group reads its reports once for all its
 * lines, while actions go through one view model shared by the groups. Reports open in a dialog
 * from which they can be copied. Most actions that may fail run inside a common wrapper that turns
 * the outcome into a snackbar.
 */
import { useEffect } from 'react';
import { type App, useApp } from '#/app/app';
import { showErrorSnackbar, showSnackbar } from '#/app/feedback';
import { useReading } from '#/app/use_reading';
import { useViewModel } from '#/app/use_view_model';
import { formatBytes } from '#/extensions/int';
import type { JobResult } from '#/modules/bgg_task_module';
import { LogsModule } from '#/platform/logs_module';
import { ChristmasSpace } from '#/ui/dashboard/spaces';
import {
  PreferenceCheck,
  PreferenceGroup,
  PreferenceItem,
} from '#/ui/preferences/preference_items';
import {
  DevScreenViewModel,
  describeComparison,
  type Report,
  readReports,
} from '#/ui/preferences/viewmodels/dev_screen_view_model';
import { deletion } from '#/ui/widgets/dialog/ask_to_delete';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Screen } from '#/ui/widgets/frames/screen';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';

/** The page for developers. It is hidden from users, so its texts stand here and in one language only. */
export function DevScreen() {
  return (
    <Screen title="Development">
      <Database />
      <Bgg />
      <Settings />
      {/* Elsewhere it shows only in its season. */}
      <ChristmasSpace />
    </Screen>
  );
}

function Database() {
  const app = useApp();
  const [reports, reload] = useReading(
    ['BoardGame', 'Player', 'Plays', 'Image', 'Object'],
    readReports,
  );
  const model = useViewModel(DevScreenViewModel);
  // Until the reports are there, the subtitle stays empty and a press opens the dialog with the
  // text 'None'.
  const line = (title: string, report: Report | undefined) => (
    <PreferenceItem
      title={title}
      subtitle={report ? String(report.count) : ''}
      onPressed={() => read(app, title, report?.text ?? '')}
    />
  );
  // A count that is not yet known and a count of 0 both disable the item, but they look different:
  // the first shows nothing, the second shows 0. `run` has to resolve to the number deleted.
  const wipe = (title: string, count: number | undefined, run: () => Promise<number>) => (
    <PreferenceItem
      icon="delete"
      title={title}
      subtitle={count === undefined ? '' : String(count)}
      disabled={!count}
      onPressed={async () => {
        const isSure = await app.navigator.push(SimpleAlertDialog, {
          ...deletion,
          title,
          message: `To be deleted: ${count}. This cannot be undone.`,
        });
        // `run` is called inside the wrapper, after the answer, so its errors are logged and
        // shown, and the message carries the number it returned rather than the one in the
        // question.
        if (isSure) await attempt(app, async () => `Deleted: ${await run()}`);
      }}
    />
  );
  // Both sizes come from the same reading as the counts. Pressing the storage item reads
  // everything again.
  const room = reports
    ? `${formatBytes(app.texts, reports.usedBytes)} used, ${formatBytes(app.texts, reports.availableBytes)} free`
    : '';
  // The reports hold just the number of plays. Their text is fetched on the press, before the
  // dialog opens.
  return (
    <PreferenceGroup title="Database">
      {line('Visible games', reports?.visibleGames)}
      {line('Hidden games', reports?.hiddenGames)}
      {line('Private games', reports?.privateGames)}
      {line('Games with the same BGG id', reports?.duplicateGames)}
      <PreferenceItem
        title="Plays"
        subtitle={String(reports?.countPlays ?? '')}
        onPressed={async () => read(app, 'Plays', await model.getPlays())}
      />
      {line('Pictures', reports?.images)}
      {line('Tables', reports?.tables)}
      <PreferenceItem title="Storage" subtitle={room} onPressed={reload} />
      <PreferenceItem
        title="Repair the tables"
        onPressed={() => attempt(app, async () => model.fixDataBase().then(() => 'Repaired'))}
      />
      <PreferenceItem
        title="Save the database file"
        onPressed={() => attempt(app, async () => model.shareDatabase().then(() => 'Saved'))}
      />
      {wipe('Delete all plays', reports?.countPlays, model.deleteAllPlays)}
      {wipe(
        'Delete the pictures of plays, players and games',
        reports?.countPictures,
        model.deleteAllPictures,
      )}
      {wipe(
        'Delete hidden games with their plays',
        reports?.hiddenGames.count,
        model.deleteNoVisibleGames,
      )}
      {wipe(
        'Delete designers, artists and publishers',
        reports?.countObjects,
        model.deleteAllObjects,
      )}
    </PreferenceGroup>
  );
}

function Bgg() {
  const app = useApp();
  const model = useViewModel(DevScreenViewModel);
  // The effect below returns this function instead of calling it, so React runs it as the cleanup
  // when the group unmounts. It would also run if the function changed between renders, so its
  // identity has to stay stable or a loaded comparison would be cleared early.
  const { clearFakeUser, comparison } = model;
  // Elsewhere the comparison is that of the user.
  useEffect(() => clearFakeUser, [clearFakeUser]);
  // Spaces around the name are cut off, and an empty or blank entry does nothing: " abc " is
  // passed on as "abc". What `then` resolves to is ignored.
  const ask = async (then: (username: string) => Promise<unknown>) => {
    const username = await app.navigator.push(EditTextDialog, {
      icon: 'account_circle',
      message: 'User name on BGG',
    });
    if (username?.trim()) await then(username.trim());
  };
  // Runs as a followed job, whereas the comparison below goes through `attempt` and reports with a
  // text of its own.
  const download = (username: string): Promise<JobResult> =>
    followJob(app, () => model.loadUserFromBGG(username));
  const compare = (username: string) =>
    attempt(app, async () => {
      // The result is not returned here but appears in `comparison` of the view model, whose
      // `logged` flag brings up the report lines.
      await model.loadFakeUser(username);
      return `Compared with ${username}`;
    });
  return (
    <PreferenceGroup title="BoardGameGeek">
      <PreferenceItem
        title="Import another user"
        subtitle="All games and plays, as if they were those of the owner"
        onPressed={() => ask(download)}
      />
      <PreferenceItem
        title="Compare with another user"
        subtitle={comparison.loading ? 'Loading' : ''}
        onPressed={() => ask(compare)}
      />
      {comparison.logged && <ComparisonReports />}
      <PreferenceItem
        title="Run the daily refresh"
        onPressed={() =>
          attempt(app, async () => model.updateDatabaseDailyFromBGG().then(() => 'Updated'))
        }
      />
      <PreferenceItem
        title="Ask for offers and rules chats"
        onPressed={() =>
          attempt(app, async () => {
            // With 3 offers, none featured and 2 chats this reads "3 offers, featured: none, 2
            // chats".
            const { ads, mainAd, rules } = await model.forceLoadAds();
            return `${ads.length} offers, featured: ${mainAd?.name ?? 'none'}, ${rules.length} chats`;
          })
        }
      />
    </PreferenceGroup>
  );
}

function ComparisonReports() {
  const app = useApp();
  const { comparison } = useViewModel(DevScreenViewModel);
  // Titles serve as keys, so two reports with the same title would confuse React's matching of the
  // lines.
  return describeComparison(comparison).map(([title, { count, text }]) => (
    <PreferenceItem
      key={title}
      title={title}
      subtitle={String(count)}
      onPressed={() => read(app, title, text)}
    />
  ));
}

function Settings() {
  const app = useApp();
  // Switches and plain resets call the model directly and show no message. Forgetting the player
  // goes through `attempt`, and its `then` supplies the text to show.
  const model = useViewModel(DevScreenViewModel);
  return (
    <PreferenceGroup title="Settings">
      <PreferenceCheck
        icon="science"
        title="Test mode"
        value={model.test}
        onChanged={model.changeTest}
      />
      <PreferenceCheck
        icon="analytics"
        title="Consent to reports"
        value={model.analyticConsent}
        onChanged={model.changeAnalyticConsent}
      />
      <PreferenceCheck
        icon="sync"
        title="Consent to BGG"
        value={model.bggConsent}
        onChanged={model.changeBGGConsent}
      />
      <PreferenceItem
        title="Show dismissed offers again"
        subtitle={String(model.countBlockedAds)}
        disabled={model.countBlockedAds === 0}
        onPressed={model.clearIdsBlockForMainAds}
      />
      <PreferenceItem
        title="Show the notice on assistants again"
        onPressed={model.removeNoShowInfoDialogInAI}
      />
      <PreferenceItem
        title="Forget which player owns this device"
        onPressed={() => attempt(app, async () => model.removeMePlayer().then(() => 'Forgotten'))}
      />
      <PreferenceItem
        title="Reset all settings"
        subtitle="This page hides itself, too"
        onPressed={model.resetPreferences}
      />
    </PreferenceGroup>
  );
}

async function read(app: App, title: string, report: string): Promise<void> {
  // An empty report becomes 'None', and this replaced text is also what gets copied.
  const message = report || 'None';
  const isCopied = await app.navigator.push(SimpleAlertDialog, {
    icon: 'info',
    title,
    message,
    okLabel: 'copy',
    cancelLabel: 'close',
    textAlign: 'left',
  });
  // The confirming button is labelled as copy, so a truthy answer means copying here and closing
  // the dialog does nothing more.
  if (isCopied) {
    await attempt(app, () => app.platform.clipboard.copy(message).then(() => 'Copied'));
  }
}

/** Says what came of it. */
async function attempt(app: App, run: () => Promise<string>): Promise<void> {
  // `run` is called within the try and awaited there, so both a direct throw and a rejected
  // promise end up in the log and the error snackbar. Nothing is thrown on to the caller.
  try {
    showSnackbar(app, await run());
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    showErrorSnackbar(app, error);
  }
}
