import { useCallback } from 'react';
import { type App, useTexts } from '#/app/app';
import { useReading } from '#/app/use_reading';
import { Typography } from '#/ui/widgets/elements/typography';

type Props = { link: 'playerId' | 'locationId'; id: number };

/** Beside a name that is being changed: says so if plays keep the old one on BGG. */
export function OldNameOnBgg({ link, id }: Props) {
  const texts = useTexts();
  const read = useCallback(
    async ({ repository: { countsService, bggChangesService } }: App) => {
      const plays = await countsService.getPlaysNaming(link, id);
      const accounts = await bggChangesService.getAccounts(
        'play',
        plays.map(play => play.id),
      );
      return accounts.some(({ isOnBgg }) => isOnBgg);
    },
    [link, id],
  );
  const [isOnBgg] = useReading(['Plays'], read);
  return (
    <Typography variant="small" role="status">
      {isOnBgg && texts.text('old_name_on_bgg')}
    </Typography>
  );
}
