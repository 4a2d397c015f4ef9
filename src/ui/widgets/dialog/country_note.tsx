import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { AppState } from '#/store/app_state';
import { Typography } from '#/ui/widgets/elements/typography';

const CountryNoteViewModel = {
  select: ({ ads }: AppState) => ({ services: ads.countryServices }),
  operations: () => ({}),
};

/** Who else gets to see the user's internet address, where the server asks somebody for the country. */
export function CountryNote() {
  const texts = useTexts();
  const { services } = useViewModel(CountryNoteViewModel);
  if (services.length === 0) return null;
  const hosts = services.map(service => new URL(service).host).join(', ');
  return (
    <Typography variant="normal" component="p">
      {texts.replaceText('country_consent', '%%SERVICES%%', hosts)}
    </Typography>
  );
}
