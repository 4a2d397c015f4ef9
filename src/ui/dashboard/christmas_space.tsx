import { useApp } from '#/app/app';
import { loadLater } from '#/app/load_later';
import { useViewModel } from '#/app/use_view_model';
import { ResSvg } from '#/res/res_svg';
import { ChristmasViewModel } from '#/ui/dashboard/viewmodels/christmas_view_model';
import { NotificationDashboard } from '#/ui/widgets/frames/notification_dashboard';

const ShareImageChristmas = loadLater(() =>
  import('#/ui/dashboard/share_image_christmas').then(file => file.ShareImageChristmas),
);

/**
 * Offers a greeting with the games that the owner of the device has played this year. It comes with
 * the first screen: appearing later, it would move what somebody is about to tap.
 */
export function ChristmasSpace() {
  const { navigator, texts } = useApp();
  const { count } = useViewModel(ChristmasViewModel);
  if (count === 0) return null;
  return (
    <NotificationDashboard
      picture={ResSvg.christmas2}
      message={texts.replaceText('share_games_christmas', '%%GAMES%%', count)}
      buttonText={texts.text('share')}
      onPressed={() =>
        navigator.push(ShareImageChristmas, { title: texts.text('happy_christmas') })
      }
    />
  );
}
