import { useEffect } from 'react';
import { type App, useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { DownloadServerModule } from '#/modules/download_server_module';
import type { AppState } from '#/store/app_state';
import { Typography } from '#/ui/widgets/elements/typography';

const CountryNoteViewModel = {
  select: ({ ads }: AppState) => ({ services: ads.countryServices }),
  operations: (app: App) => ({ load: () => DownloadServerModule.loadFromServer(app) }),
};

/** Names the services to which the server passes on the user's internet address to find out the country. */
export function CountryNote() {
  const texts = useTexts();
  const { services, load } = useViewModel(CountryNoteViewModel);
  // During the first minute, the server may not have named them yet.
  useEffect(() => void load(), [load]);
  if (services.length === 0) return null;
  const hosts = services.map(service => new URL(service).host).join(', ');
  return (
    <Typography variant="normal" component="p">
      {texts.replaceText('country_consent', '%%SERVICES%%', hosts)}
    </Typography>
  );
}
