import { useCallback } from 'react';
import { type App, useTexts } from '#/app/app';
import { useReading } from '#/app/use_reading';
import { isNamedOnBgg } from '#/sync/when_bgg_follows';
import { Typography } from '#/ui/widgets/elements/typography';

type Props = { link: 'playerId' | 'locationId'; id: number };

/** Beside a name that is being changed: says so if plays keep the old one on BGG. */
export function OldNameOnBgg({ link, id }: Props) {
  const texts = useTexts();
  const read = useCallback((app: App) => isNamedOnBgg(app, link, id), [link, id]);
  const [isOnBgg] = useReading(['Plays'], read);
  return (
    <Typography variant="small" role="status">
      {isOnBgg && texts.text('old_name_on_bgg')}
    </Typography>
  );
}
