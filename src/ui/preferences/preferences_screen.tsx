import { useApp } from '#/app/app';
import { LanguageDialog } from '#/ui/preferences/language_dialog';
import { PreferenceGroup, PreferenceItem } from '#/ui/preferences/preference_items';
import { Screen } from '#/ui/widgets/screen';

/** The way into the settings. */
export function PreferencesScreen() {
  const { navigator, platform, texts } = useApp();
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
        <PreferenceItem
          icon="info"
          title={texts.text('about')}
          subtitle={texts.replaceText('version', '%VERSION%', platform.appInfo.version)}
          onPressed={() => navigator.push('/about')}
        />
      </PreferenceGroup>
    </Screen>
  );
}
