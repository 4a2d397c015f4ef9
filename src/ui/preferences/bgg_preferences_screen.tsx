/*
 * Shows the BGG account settings and the jobs that refresh data from BGG. The username in the
 * shared view model decides the layout: null leaves the login and the explanation, while a name
 * brings the account items, the comparison line and the refresh group. Questions are pushed on the
 * navigator and awaited, and what follows depends on their answer. The comparison runs by itself
 * once the page is on top and no background job is working.
 */
import { useEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { useApp } from '#/app/app';
import { useIsOnTop } from '#/app/entry';
import { useReading } from '#/app/use_reading';
import { useViewModel } from '#/app/use_view_model';
import {
  PreferenceCheck,
  PreferenceGroup,
  PreferenceItem,
} from '#/ui/preferences/preference_items';
import { UpdateBGGDialog, verdictOf } from '#/ui/preferences/update_bgg_dialog';
import {
  BGGPreferencesViewModel,
  hasSentAll,
} from '#/ui/preferences/viewmodels/bgg_preferences_view_model';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/load_bgg_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Screen } from '#/ui/widgets/frames/screen';

export function BGGPreferencesScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const { username } = useViewModel(BGGPreferencesViewModel);
  const showAbout = () =>
    navigator.push(SimpleAlertDialog, {
      icon: 'info',
      title: texts.text('about_bgg'),
      message: texts.text('about_bgg_msg'),
      showCancel: false,
    });
  return (
    <Screen title={texts.text('bgg')}>
      <PreferenceGroup title={texts.text('bgg_account')}>
        {username === null ? (
          <PreferenceItem
            icon="login"
            title={texts.text('login_bgg')}
            subtitle={texts.text('login_bgg_msg')}
            onPressed={() => openLoadBGGDialog(app)}
          />
        ) : (
          <Account username={username} />
        )}
        <PreferenceItem icon="info" title={texts.text('about_bgg')} onPressed={showAbout} />
      </PreferenceGroup>
      {username !== null && <Refreshing />}
    </Screen>
  );
}

function Account({ username }: { username: string }) {
  const app = useApp();
  const { navigator, texts } = app;
  const { logout } = useViewModel(BGGPreferencesViewModel);
  // The username goes into the question so that the user sees which account is meant. Any falsy
  // answer leaves the session as it is.
  const askToLogout = async () => {
    const isSure = await navigator.push(SimpleAlertDialog, {
      icon: 'sync_disabled',
      title: texts.text('logout'),
      message: texts.replaceText('logout_bgg_msg', '%user%', username),
    });
    if (isSure) logout();
  };
  return (
    <>
      <PreferenceItem
        icon="cloud_download"
        title={texts.replaceText('login_user', '%user%', username)}
        subtitle={texts.text('login_user_msg')}
        onPressed={() => openLoadBGGDialog(app)}
      />
      <Comparison />
      <PreferenceItem icon="logout" title={texts.text('logout')} onPressed={askToLogout} />
    </>
  );
}

/** Whether BGG and this device have the same, and the way to bring them together. */
function Comparison() {
  const { navigator, progress, texts } = useApp();
  const { username, comparison, compare } = useViewModel(BGGPreferencesViewModel);
  const onTop = useIsOnTop();
  // The snapshot is the single flag, not the whole progress object, so steps within a job don't
  // re-render this line through the subscription. `subscribe` is handed over without its object
  // and therefore has to work without `this`.
  const isWorking = useSyncExternalStore(
    progress.subscribe,
    () => progress.progress.workingInBackground,
  );
  // Neither while a job changes one side, nor while a dialog asks BGG for the same lists.
  const isQuiet = onTop && !isWorking && username !== null;
  // This value is not displayed. It serves as a dependency of the effect below, so a change in it
  // starts another comparison.
  const [areAllSent] = useReading(['BggChange'], hasSentAll);
  // Tells the first comparison from later ones: `compare` gets true once per mount and false
  // afterwards. A ref fits because changing it must not cause a render.
  const hasAsked = useRef(false);
  // What waited is there once all is sent.
  useEffect(() => {
    // Returning before the ref is set keeps the first call pending: if a job is running on mount,
    // the run after it still passes true. Opening and closing a dialog turns `isQuiet` off and on
    // again, which compares once more, this time with false.
    if (!isQuiet) return;
    void compare(!hasAsked.current);
    hasAsked.current = true;
  }, [isQuiet, compare, areAllSent]);
  const { icon, color, text } = useMemo(() => verdictOf(texts, comparison), [texts, comparison]);
  return (
    <PreferenceItem
      icon={icon}
      iconColor={color}
      title={texts.text('upload_bgg')}
      subtitle={text}
      onPressed={() => navigator.push(UpdateBGGDialog)}
    />
  );
}

/** Refreshes facts and pictures of the games from BGG. */
function Refreshing() {
  const app = useApp();
  const { navigator, texts } = app;
  const { dailyBGGSync, changeDailyBGGSync, updateNamesAndImages, updateWeightsAndAverages } =
    useViewModel(BGGPreferencesViewModel);
  // Asks first, unlike the refresh of averages below, which starts its job directly on the press.
  const askToUpdateNames = async () => {
    const isSure = await navigator.push(SimpleAlertDialog, {
      icon: 'sync',
      title: texts.text('update_names_images_version_bgg'),
      message: texts.text('update_names_images_version_bgg_dialog_msg'),
    });
    if (isSure) await followJob(app, updateNamesAndImages);
  };
  return (
    <PreferenceGroup title={texts.text('update_bgg_data')}>
      <PreferenceItem
        icon="star"
        title={texts.text('update_averages_bgg')}
        subtitle={texts.text('update_averages_bgg_msg')}
        onPressed={() => followJob(app, updateWeightsAndAverages)}
      />
      <PreferenceItem
        icon="image"
        title={texts.text('update_names_images_version_bgg')}
        subtitle={texts.text('update_names_images_version_bgg_msg')}
        onPressed={askToUpdateNames}
      />
      <PreferenceCheck
        icon="update"
        title={texts.text('daily_sync_bgg')}
        value={dailyBGGSync}
        onChanged={changeDailyBGGSync}
      />
    </PreferenceGroup>
  );
}
