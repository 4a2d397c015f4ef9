/*
 * Shows the release notes from versionNotesTable as a list, one Note for each entry, in the order
 * of the table. A note is plain data: its optional fields decide whether it gets a headline, an
 * extra paragraph, a button that leads elsewhere or the choice of theme. That choice works on the
 * stored preference directly, so it takes effect without confirming the dialog.
 */
import { type App, useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { AppTheme } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { AppThemePreferenceAction } from '#/store/preferences';
import css from '#/ui/widgets/dialog/new_version_dialog.module.css';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { type VersionNote, versionNotesTable } from '#/ui/widgets/dialog/version_notes';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { IconLudorin } from '#/ui/widgets/pictures/icon_ludorin';

/**
 * The first part reads from the state and the second changes it; useViewModel hands out both in
 * one object, as Themes shows.
 */
const NewVersionViewModel = {
  select: ({ preferences }: AppState) => ({ appTheme: preferences.appTheme }),
  operations: ({ store }: App) => ({
    setTheme: (theme: AppTheme) => store.dispatch(AppThemePreferenceAction(theme)),
  }),
};

/**
 * Compares the whole string, so a note for "2.1" is not news for "2.1.0". A version without a note
 * yields false.
 */
export const hasNews = (version: string): boolean =>
  versionNotesTable.some(note => note.version === version);

/** The news of each version, the newest first. */
export function NewVersionDialog() {
  const { texts } = useApp();
  return (
    <ScaffoldDialog
      badge={<Icon name="new_releases" size={60} />}
      title={texts.text('whats_new')}
      actions={[{ text: 'got_it' }]}
    >
      <ul className={css.versions}>
        {versionNotesTable.map(note => (
          <Note key={note.version} note={note} />
        ))}
      </ul>
    </ScaffoldDialog>
  );
}

/**
 * The version is the React key of a note, so the table may hold only one entry for each version.
 */
function Note({ note }: { note: VersionNote }) {
  const { navigator, texts } = useApp();
  // Only the version and the text are shown in every note. Whether it is new changes just the
  // wording around the version number.
  const { version, icon, title, text, isNew, open, more, withThemes } = note;
  return (
    <li className={css.version}>
      <div className={css.icon}>
        <IconLudorin icon={icon} size={28} />
      </div>
      <div className={css.news}>
        <Typography variant="small" component="h3">
          {texts.replaceText(isNew ? 'new_in_this_version' : 'version', '%VERSION%', version)}
        </Typography>
        {title && <Typography variant="headline5">{texts.text(title)}</Typography>}
        <Typography variant="normal" component="p">
          {texts.text(text)}
        </Typography>
        {more && (
          <div className={css.more}>
            {more.icon && <IconLudorin icon={more.icon} size={40} />}
            <Typography
              variant={more.variant ?? 'normal'}
              component="p"
              className={more.variant === 'small' ? css.aside : ''}
            >
              {texts.text(more.text)}
            </Typography>
          </div>
        )}
        {open && (
          <Button variant="outlined" onClick={() => navigator.replace(open.route)}>
            {texts.text(open.text)}
          </Button>
        )}
        {withThemes && <Themes />}
      </div>
    </li>
  );
}

/**
 * Keeps no choice of its own: a tap dispatches the theme, and the new state then decides which
 * button is filled and marked as pressed.
 */
function Themes() {
  const { texts } = useApp();
  const { appTheme, setTheme } = useViewModel(NewVersionViewModel);
  // Pairs of the stored value and the key of its label. Without the const assertion both would
  // widen to string and no longer fit setTheme and the lookup of texts.
  const themes = [
    ['LIGHT', 'theme_light'],
    ['DARK', 'theme_dark'],
  ] as const;
  return (
    <div className={css.themes}>
      {themes.map(([theme, name]) => (
        <Button
          key={theme}
          variant={theme === appTheme ? 'contained' : 'outlined'}
          aria-pressed={theme === appTheme}
          onClick={() => setTheme(theme)}
        >
          {texts.text(name)}
        </Button>
      ))}
    </div>
  );
}
