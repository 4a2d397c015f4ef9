import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { toSimpleBoardGame } from '#/extensions/info_game';
import type { InfoGame } from '#/models/info_game';
import { LogsModule } from '#/platform/logs_module';
import { ResSvg } from '#/res/res_svg';
import { ShareImageChristmas } from '#/ui/dashboard/share_image_christmas';
import { ChristmasViewModel } from '#/ui/dashboard/viewmodels/christmas_view_model';
import { NotificationDashboard } from '#/ui/widgets/frames/notification_dashboard';

/** Offers a greeting with the games that the owner of the device has played this year. */
export function ChristmasSpace() {
  const { navigator, texts } = useApp();
  const { me, getPlaysThisYear } = useViewModel(ChristmasViewModel);
  const [infoGames, setInfoGames] = useState<readonly InfoGame[]>([]);
  useEffect(() => {
    let isWanted = true;
    getPlaysThisYear(me).then(
      found => isWanted && setInfoGames(found),
      LogsModule.logErrorToDataBase,
    );
    return () => {
      isWanted = false;
    };
  }, [getPlaysThisYear, me]);
  const games = toSimpleBoardGame(infoGames);
  if (games.length === 0) return null;
  return (
    <NotificationDashboard
      picture={ResSvg.christmas2}
      message={texts.replaceText('share_games_christmas', '%%GAMES%%', infoGames.length)}
      buttonText={texts.text('share')}
      onPressed={() =>
        navigator.push(ShareImageChristmas, { games, title: texts.text('happy_christmas') })
      }
    />
  );
}
