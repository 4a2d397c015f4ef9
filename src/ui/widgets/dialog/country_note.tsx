import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { AppState } from '#/store/app_state';
import { Typography } from '#/ui/widgets/elements/typography';

const CountryNoteViewModel = {
  select: ({ ads }: AppState) => ({ services: ads.countryServices }),
  operations: () => ({}),
};

/** Names the services to which the server passes on the user's internet address to find out the country. */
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
