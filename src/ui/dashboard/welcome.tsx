/*
 * Greets a user who has no plays yet and offers two ways on: a dialog that loads from BGG, and a
 * new play entered by hand. Being signed in changes the wording and drops the second piece of
 * advice, while both buttons stay.
 */
import { useApp } from '#/app/app';
import css from '#/ui/dashboard/welcome.module.css';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { openNewPlay } from '#/ui/widgets/plays/open_new_play';

/** The dashboard of an empty log: the two ways to fill it. */
export function Welcome({ isSignedIn }: { isSignedIn: boolean }) {
  const app = useApp();
  const { texts } = app;
  return (
    <div className={css.welcome}>
      <img src="/assets/images/icon.svg" alt="" width={96} height={96} />
      <Advice>{texts.text(isSignedIn ? 'no_games_logged_msg' : 'no_games_msg')}</Advice>
      <Button variant="contained" onClick={() => openLoadBGGDialog(app)}>
        {texts.text(isSignedIn ? 'login_user_msg' : 'login_bgg')}
      </Button>
      {!isSignedIn && <Advice>{texts.text('no_games_msg_1')}</Advice>}
      <Button variant="outlined" onClick={() => openNewPlay(app)}>
        {texts.text('create_play')}
      </Button>
    </div>
  );
}

/**
 * Declared after its use in Welcome, which works because Welcome reads it when it renders, after
 * the module has been evaluated.
 */
const Advice = ({ children }: { children: string }) => (
  <Typography variant="normal" component="p" className={css.advice}>
    {children}
  </Typography>
);
