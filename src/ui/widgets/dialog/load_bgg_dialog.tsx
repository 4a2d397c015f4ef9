/*
 * Takes the user from consent through sign-in to the import of a BGG collection. openLoadBGGDialog
 * starts the connection, shows the dialog and ends a pending sign-in once it has closed. The
 * dialog draws itself from the step that its view model reports: the step picks the main button,
 * the news and whether the account form is there. What is typed stays in the dialog's own state
 * until load hands it to the view model.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { type App, useApp, useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { cancelSignIn, connectBGG } from '#/modules/bgg_account';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { ResIcons } from '#/res/res_icons';
import { importQuestions } from '#/ui/widgets/dialog/confirm_important';
import { CookieConsentDialog } from '#/ui/widgets/dialog/cookie_consent_dialog';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import css from '#/ui/widgets/dialog/load_bgg_dialog.module.css';
import { type DialogAction, ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import {
  type LoadBGGStep,
  LoadBGGViewModel,
} from '#/ui/widgets/dialog/viewmodels/load_bgg_view_model';
import { Alert } from '#/ui/widgets/elements/alert';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * Leads to the user's games and plays on BGG. It asks for consent if there is none yet, and for the account
 * unless one is connected.
 */
export async function openLoadBGGDialog(app: App): Promise<void> {
  const { navigator, store } = app;
  const { bggConsent } = store.getState().preferences;
  // Whoever declines or goes back leaves here, before anything is asked of BGG.
  if (!bggConsent && !(await navigator.push(CookieConsentDialog))) return;
  // Not awaited, so that the dialog opens at once and shows the progress.
  void connectBGG(app);
  await navigator.push(LoadBGGDialog);
  // The push ends when the dialog closes, in whichever way. A login answered after that no longer
  // signs the user in.
  cancelSignIn();
}

/** Signs in to BGG, shows what is there, and imports it. */
function LoadBGGDialog() {
  const app = useApp();
  const { texts } = app;
  const close = useClose();
  const { step, problem, username, countGames, counters, loadCollection } =
    useViewModel(LoadBGGViewModel);
  // The username is only the starting value: a later change in the view model does not overwrite
  // what is being typed.
  const [account, setAccount] = useState({ username, password: '' });
  const [loading, setLoading] = useState(false);
  const form = useRef<HTMLFormElement>(null);
  // Only a typed password is worth the question; a username alone can be left without one.
  useAskBeforeLeaving(step === 'ACCOUNT' && account.password !== '');
  // Hidden during a new attempt. If the same problem comes back, the value goes from null to that
  // problem again, and so the effect below runs once more.
  const shownProblem = loading ? null : problem;
  useEffect(() => {
    // Above a phone's keyboard, the message would push out the field that somebody is about to correct.
    if (shownProblem) document.activeElement?.scrollIntoView({ block: 'nearest' });
  }, [shownProblem]);

  const load = async () => {
    // The enter key can submit the form again while an attempt is still running.
    if (loading) return;
    setLoading(true);
    // Only the username is trimmed, so " demo " becomes "demo"; spaces in a password may belong to
    // it.
    const typed = { ...account, username: account.username.trim() };
    // Outside the account step there is nothing typed to pass on. The flag is also reset after a
    // failure, or the button would stay blocked and nobody could try again.
    await loadCollection(step === 'ACCOUNT' ? typed : undefined).finally(() => setLoading(false));
  };
  const download = () => {
    // Closing comes first and also lets openLoadBGGDialog finish. The job is given the app and
    // nothing of this component, so it does not depend on the dialog staying open.
    close();
    followJob(app, () => BGGTaskModule.performDownloadBGG(app, importQuestions(app)));
  };
  const actions: Partial<Record<LoadBGGStep, DialogAction>> = {
    // The browser leads to a field that is still empty.
    ACCOUNT: {
      text: 'next',
      // Submitting, unlike calling load directly, makes the browser check the required fields
      // first. Button and enter key then take the same way: onSubmit, onEntered, load.
      run: () => form.current?.requestSubmit(),
      loading,
    },
    LOADING: { text: 'next', run: load, loading: true },
    PROBLEM: { text: 'try_again', run: load, loading },
    PREPARING: { text: 'download', run: download },
    EMPTY: { text: 'download', run: download },
    FOUND: { text: 'download', run: download },
  };
  // A step without an entry has no main button and leaves only the one to cancel.
  const action = actions[step];
  // Steps that are missing here leave the paragraph empty but in place, as screen readers announce
  // changes in a status region that already exists.
  const news: Partial<Record<LoadBGGStep, string>> = {
    LOADING: texts.replaceText('loading_games_user', '%user%', username),
    EMPTY: texts.text('no_games_in_bgg'),
    FOUND: texts.replaceText('games_founded', '%games%', countGames),
  };

  return (
    <ScaffoldDialog
      badge={<Icon name={ResIcons.games} size={56} />}
      title={texts.text(step === 'ACCOUNT' ? 'login_bgg' : 'bgg')}
      actions={[...(action ? [action] : []), { text: 'cancel' }]}
    >
      {shownProblem && (
        <Alert severity={step === 'PREPARING' ? 'info' : 'error'}>{texts.text(shownProblem)}</Alert>
      )}
      {step === 'ACCOUNT' && (
        <AccountForm form={form} account={account} onChanged={setAccount} onEntered={load} />
      )}
      <Typography variant="normal" component="p" align="center" role="status" className={css.news}>
        {news[step]}
      </Typography>
      {step === 'FOUND' && <Counters counters={counters} />}
    </ScaffoldDialog>
  );
}

/** Its fields have no names: a browser that sent the form itself would send nothing. */
function AccountForm({
  form,
  account,
  onChanged,
  onEntered,
}: {
  form: RefObject<HTMLFormElement | null>;
  account: BGGUserData;
  onChanged: (account: BGGUserData) => void;
  onEntered: () => void;
}) {
  const texts = useTexts();
  const [passwordHidden, setPasswordHidden] = useState(true);
  return (
    <form
      ref={form}
      onSubmit={event => {
        // Keeps the browser from sending the form itself, which would reload the page and lose the
        // dialog.
        event.preventDefault();
        onEntered();
      }}
      // Room for the frame around the field that has the focus.
      className={css.account}
    >
      <LabeledField
        first={account.username === ''}
        label={texts.text('username_bgg')}
        value={account.username}
        onChanged={username => onChanged({ ...account, username })}
        attributes={{
          required: true,
          autoComplete: 'username',
          autoCapitalize: 'none',
          spellCheck: false,
          enterKeyHint: 'next',
        }}
      />
      <LabeledField
        first={account.username !== ''}
        label={texts.text('password')}
        value={account.password}
        onChanged={password => onChanged({ ...account, password })}
        attributes={{
          required: true,
          type: passwordHidden ? 'password' : 'text',
          autoComplete: 'current-password',
          autoCapitalize: 'none',
          spellCheck: false,
        }}
        end={
          <IconButton
            color="inherit"
            aria-label={texts.text('show_password')}
            aria-pressed={!passwordHidden}
            onClick={() => setPasswordHidden(!passwordHidden)}
          >
            <Icon name={passwordHidden ? 'visibility' : 'visibility_off'} />
          </IconButton>
        }
      />
      {/* Without it the enter key does nothing where there are two fields. */}
      <button type="submit" hidden />
    </form>
  );
}

/**
 * The status serves as both label and React key, so it may occur only once in the list.
 */
function Counters({
  counters,
}: {
  counters: readonly Readonly<{ status: TextKey; count: number }>[];
}) {
  const texts = useTexts();
  return (
    <ul className={css.statuses}>
      {counters.map(({ status, count }) => (
        <li key={status}>
          <Typography variant="big" className={css.count}>
            {count}
          </Typography>
          <Typography variant="small" className={css.status}>
            {texts.text(status)}
          </Typography>
        </li>
      ))}
    </ul>
  );
}
