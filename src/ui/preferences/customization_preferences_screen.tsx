import { useApp } from '#/app/app';
import { PreferenceGroup, PreferenceItem } from '#/ui/preferences/preference_items';
import { ThemeColorDialog } from '#/ui/preferences/theme_color_dialog';
import { ThemeDialog } from '#/ui/preferences/theme_dialog';
import { Screen } from '#/ui/widgets/screen';

export function CustomizationPreferencesScreen() {
  const { navigator, texts } = useApp();
  return (
    <Screen title={texts.text('customization')}>
      <PreferenceGroup title={texts.text('theme')}>
        <PreferenceItem
          icon="brightness_medium"
          title={texts.text('select_theme')}
          onPressed={() => navigator.push(ThemeDialog)}
        />
        <PreferenceItem
          icon="palette"
          title={texts.text('select_theme_primary_color')}
          onPressed={() => navigator.push(ThemeColorDialog)}
        />
      </PreferenceGroup>
      <PreferenceGroup title={texts.text('dashboard')}>
        <PreferenceItem
          icon="home"
          title={texts.text('order_dashboard')}
          onPressed={() => navigator.push('/preferences-order-dashboard')}
        />
      </PreferenceGroup>
      <PreferenceGroup title={texts.text('games')}>
        <PreferenceItem
          icon="casino"
          title={texts.text('order_sections_games')}
          onPressed={() => navigator.push('/preferences-order-games')}
        />
      </PreferenceGroup>
    </Screen>
  );
}
