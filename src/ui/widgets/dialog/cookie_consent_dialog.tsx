import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { ResSettings } from '#/res/res_settings';
import { AgreedCountryServicesAction } from '#/store/ads';
import { AnalyticConsentPreferencesAction, BGGConsentPreferencesAction } from '#/store/preferences';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import css from '#/ui/widgets/dialog/cookie_consent_dialog.module.css';
import { CountryNote } from '#/ui/widgets/dialog/country_note';
import { Alert } from '#/ui/widgets/elements/alert';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';

/**
 * Asks for consent before the first sign-in to BGG. Its result is true once the user has agreed. Callers skip
 * it when the preference `bggConsent` is set. Consent to reports is a separate question, which the settings
 * ask as well.
 */
export function CookieConsentDialog({ close }: { close: Close<boolean> }) {
  const app = useApp();
  const { store, texts } = app;
  /** Those that were named when the user ticked the box; null while it is not ticked. */
  const [countryServices, setCountryServices] = useState<readonly string[] | null>(null);
  const [reports, setReports] = useState(store.getState().preferences.analyticConsent);
  const agree = () => {
    store.dispatch(AnalyticConsentPreferencesAction(reports));
    store.dispatch(BGGConsentPreferencesAction(true));
    store.dispatch(AgreedCountryServicesAction(countryServices ?? []));
    close(true);
  };
  return (
    <BottomSheetDialog title={texts.text('terms_use')}>
      <div className={css.content}>
        <Typography variant="normal" component="p">
          {texts.text('cookies_consent')}
        </Typography>
        <Alert severity="info">{texts.text('bgg_is_public_msg')}</Alert>
        <CountryNote />
        {ResSettings.privacyPolicy && (
          <Button onClick={() => launchUrlOrShowSnackbar(app, ResSettings.privacyPolicy)}>
            {texts.text('privacy_policy')}
          </Button>
        )}
        <CheckboxLabel
          label={texts.text('confirm_read_privacy_policy')}
          value={countryServices !== null}
          onChanged={isRead =>
            setCountryServices(isRead ? store.getState().ads.countryServices : null)
          }
        />
        <div>
          <CheckboxLabel
            label={texts.text('send_reports')}
            value={reports}
            onChanged={setReports}
          />
          <Typography variant="small" component="p">
            {texts.text('send_reports_msg')}
          </Typography>
        </div>
        <ActionButtonDialog
          text={texts.text('ok')}
          selected
          enabled={countryServices !== null}
          onPressed={agree}
        />
      </div>
    </BottomSheetDialog>
  );
}
