/*
 * Shows the version, a short text and a list of credits whose rows open the address of the work or
 * service. The list joins the fixed credits with those built from the country services of the view
 * model. The picture on top carries its own press timer, apart from the rest of the screen.
 */
import { useEffect, useRef } from 'react';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import css from '#/ui/preferences/about_screen.module.css';
import { PreferenceItem } from '#/ui/preferences/preference_items';
import { AboutViewModel } from '#/ui/preferences/viewmodels/about_view_model';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Screen } from '#/ui/widgets/frames/screen';

/** Works of others that the application uses. */
const credits = [
  ['credits_games', 'BoardGameGeek', 'https://boardgamegeek.com'],
  ['credits_icons', 'Material Icons, Apache 2.0', 'https://fonts.google.com/icons'],
] as const;

/** Some of these services ask to be named. */
const creditOf = (service: string) => ['credits_country', new URL(service).host, service] as const;

/**
 * In milliseconds, as it goes straight to setTimeout.
 */
const longPress = 600;

export function AboutScreen() {
  const app = useApp();
  const { platform, texts } = app;
  const { countryServices } = useViewModel(AboutViewModel);
  return (
    <Screen title={texts.text('about')}>
      <div className={css.about}>
        <Picture />
        <Typography variant="normal">
          {texts.replaceText('version', '%VERSION%', platform.appInfo.version)}
        </Typography>
        <Typography variant="normal" component="p">
          {texts.text('about_msg')}
        </Typography>
      </div>
      <List disablePadding>
        {[...credits, ...countryServices.map(creditOf)].map(([what, name, address]) => (
          <PreferenceItem
            key={address}
            icon="open_in_new"
            title={texts.text(what)}
            subtitle={name}
            onPressed={() => launchUrlOrShowSnackbar(app, address)}
          />
        ))}
      </List>
    </Screen>
  );
}

/** Holding the picture for a moment opens the page for developers. */
function Picture() {
  const { showDevelopment } = useViewModel(AboutViewModel);
  // A ref keeps the timer across renders without causing one. Clearing the initial 0, or a timer
  // that has already run, does nothing.
  const timer = useRef(0);
  const release = () => clearTimeout(timer.current);
  const hold = () => {
    // A second pointer may go down before the first is up. Without this its timer would replace
    // the first one, which could then no longer be stopped.
    release();
    timer.current = window.setTimeout(showDevelopment, longPress);
  };
  // Leaving the screen during a press stops the timer. The function from the first render is good
  // enough here, as it reads the current timer from the ref.
  useEffect(() => release, []);
  return (
    <div
      onPointerDown={hold}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      onContextMenu={event => event.preventDefault()}
      className={css.picture}
    >
      <img src="/assets/images/icon.svg" alt="" width={120} height={120} draggable={false} />
    </div>
  );
}
