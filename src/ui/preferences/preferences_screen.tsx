/*
 * Builds the main settings page: items that lead to other pages or dialogs, a check for analytic
 * consent, and ways to support the project or write to it. The view model supplies two preferences
 * and the operation that changes the consent. Links that lead out of the application go through
 * launchUrlOrShowSnackbar, which needs the whole app object and not just its parts.
 */
import { type App, useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { sendDonation } from '#/modules/analytics';
import { emailLink } from '#/platform/links';
import { ResSettings } from '#/res/res_settings';
import type { AppState } from '#/store/app_state';
import { AnalyticConsentPreferencesAction } from '#/store/preferences';
import { LanguageDialog } from '#/ui/preferences/language_dialog';
import {
  PreferenceCheck,
  PreferenceGroup,
  PreferenceItem,
} from '#/ui/preferences/preference_items';
import { NewVersionDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Screen } from '#/ui/widgets/frames/screen';

/**
 * useViewModel hands back the selected state and the operations as one object, so the names in
 * `select` and `operations` must not collide.
 */
const PreferencesScreenViewModel = {
  select: ({ preferences: { dev, analyticConsent } }: AppState) => ({ dev, analyticConsent }),
  operations: ({ store }: App) => ({
    // PreferenceCheck passes the opposite of the value it shows and keeps no state of its own, so
    // the tick turns only when the changed preference comes back from the store.
    changeAnalyticConsent: (value: boolean) =>
      store.dispatch(AnalyticConsentPreferencesAction(value)),
  }),
};

/** The way into the settings. */
export function PreferencesScreen() {
  const app = useApp();
  const { navigator, platform, texts } = app;
  const { dev, analyticConsent, changeAnalyticConsent } = useViewModel(PreferencesScreenViewModel);
  // A language without a support page of its own falls back to the English one. Because of `||`,
  // an empty entry falls back as well, not just a missing one.
  const supportPage = ResSettings.support[texts.lang] || ResSettings.support.en;
  // The analytics event goes out before the page is opened, so it counts the tap and not a page
  // that was really shown.
  const openSupportPage = (address: string) => {
    sendDonation(platform.analytics, texts.lang);
    launchUrlOrShowSnackbar(app, address);
  };
  // Only the item that is shown when a contact is set calls this, so the link has a recipient.
  const writeEmail = () =>
    launchUrlOrShowSnackbar(
      app,
      emailLink({ to: ResSettings.contact, subject: 'Ludorin', body: '' }),
    );
  // The development item depends on the `dev` preference. The help group needs a support page or a
  // contact; each of its items is then tested again, so with just one of the two the group holds a
  // single item.
  return (
    <Screen title={texts.text('settings')}>
      <PreferenceGroup title={texts.text('settings')}>
        <PreferenceItem
          icon="sync"
          title={texts.text('bgg')}
          subtitle={texts.text('bgg_msg')}
          onPressed={() => navigator.push('/preferences-bgg')}
        />
        <PreferenceItem
          icon="palette"
          title={texts.text('customization')}
          subtitle={texts.text('customization_msg')}
          onPressed={() => navigator.push('/preferences-customization')}
        />
        <PreferenceItem
          icon="backup"
          title={texts.text('backup')}
          subtitle={texts.text('backup_msg')}
          onPressed={() => navigator.push('/preferences-backup')}
        />
        <PreferenceItem
          icon="data_usage"
          title={texts.text('database')}
          subtitle={texts.text('database_msg')}
          onPressed={() => navigator.push('/preferences-database')}
        />
      </PreferenceGroup>
      <PreferenceGroup title={texts.text('others')}>
        <PreferenceItem
          icon="language"
          title={texts.text('language')}
          subtitle={texts.text('select_language')}
          onPressed={() => navigator.push(LanguageDialog)}
        />
        <PreferenceCheck
          icon="bug_report"
          title={texts.text('send_reports')}
          subtitle={texts.text('send_reports_msg')}
          value={analyticConsent}
          onChanged={changeAnalyticConsent}
        />
        <PreferenceItem
          icon="new_releases"
          title={texts.text('whats_new')}
          subtitle={texts.replaceText('version', '%VERSION%', platform.appInfo.version)}
          onPressed={() => navigator.push(NewVersionDialog)}
        />
        <PreferenceItem
          icon="info"
          title={texts.text('about')}
          onPressed={() => navigator.push('/about')}
        />
        {dev && (
          <PreferenceItem
            icon="developer_mode"
            title="Development"
            onPressed={() => navigator.push('/dev')}
          />
        )}
      </PreferenceGroup>
      {(supportPage || ResSettings.contact) && (
        <PreferenceGroup title={texts.text('help')}>
          {supportPage && (
            <PreferenceItem
              icon="favorite"
              title={texts.text('help_to_grow')}
              subtitle={texts.text('help_to_grow_msg')}
              onPressed={() => openSupportPage(supportPage)}
            />
          )}
          {ResSettings.contact && (
            <PreferenceItem icon="email" title={texts.text('send_email')} onPressed={writeEmail} />
          )}
        </PreferenceGroup>
      )}
    </Screen>
  );
}
