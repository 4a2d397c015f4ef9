import { type App, useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { AppTheme } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { AppThemePreferenceAction } from '#/store/preferences';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { type VersionNote, versionNotesTable } from '#/ui/widgets/dialog/version_notes';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { IconLudorin } from '#/ui/widgets/pictures/icon_ludorin';

const NewVersionViewModel = {
  select: ({ preferences }: AppState) => ({ appTheme: preferences.appTheme }),
  operations: ({ store }: App) => ({
    setTheme: (theme: AppTheme) => store.dispatch(AppThemePreferenceAction(theme)),
  }),
};

/** What each version has brought, the newest first. */
export function NewVersionDialog() {
  const { texts } = useApp();
  return (
    <ScaffoldDialog
      badge={<Icon name="new_releases" size={60} />}
      title={texts.text('whats_new')}
      actions={[{ text: 'got_it' }]}
    >
      <Box component="ul" sx={{ display: 'grid', gap: 3, m: 0, p: 0, listStyle: 'none' }}>
        {versionNotesTable.map(note => (
          <Note key={note.version} note={note} />
        ))}
      </Box>
    </ScaffoldDialog>
  );
}

function Note({ note }: { note: VersionNote }) {
  const { navigator, texts } = useApp();
  const { version, icon, title, text, isNew, open, more, withThemes } = note;
  return (
    <Box component="li" sx={{ display: 'flex', gap: 1.5 }}>
      <Box
        sx={{
          display: 'grid',
          placeItems: 'center',
          flexShrink: 0,
          width: 48,
          height: 48,
          borderRadius: '50%',
          bgcolor: 'grey.600',
          color: 'white',
        }}
      >
        <IconLudorin icon={icon} size={28} />
      </Box>
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Typography variant="small" component="h3" sx={{ m: 0 }}>
          {texts.replaceText(isNew ? 'new_in_this_version' : 'version', '%VERSION%', version)}
        </Typography>
        {title && <Typography variant="headline5">{texts.text(title)}</Typography>}
        <Typography variant="normal" component="p" sx={{ m: 0 }}>
          {texts.text(text)}
        </Typography>
        {more && (
          <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, mt: 1.5 }}>
            {more.icon && <IconLudorin icon={more.icon} size={40} />}
            <Typography
              variant={more.variant ?? 'normal'}
              component="p"
              sx={{ m: 0, fontStyle: more.variant === 'small' ? 'italic' : undefined }}
            >
              {texts.text(more.text)}
            </Typography>
          </Box>
        )}
        {open && (
          <Button variant="outlined" onClick={() => navigator.replace(open.route)} sx={button}>
            {texts.text(open.text)}
          </Button>
        )}
        {withThemes && <Themes />}
      </Box>
    </Box>
  );
}

const button = { mt: 1, minHeight: 48 };

function Themes() {
  const { texts } = useApp();
  const { appTheme, setTheme } = useViewModel(NewVersionViewModel);
  const themes = [
    ['LIGHT', 'theme_light'],
    ['DARK', 'theme_dark'],
  ] as const;
  return (
    <Box sx={{ display: 'flex', gap: 1 }}>
      {themes.map(([theme, name]) => (
        <Button
          key={theme}
          variant={theme === appTheme ? 'contained' : 'outlined'}
          aria-pressed={theme === appTheme}
          onClick={() => setTheme(theme)}
          sx={button}
        >
          {texts.text(name)}
        </Button>
      ))}
    </Box>
  );
}
