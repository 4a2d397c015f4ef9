import { useTheme } from '#/app/theme';
import type { SvgPicture } from '#/res/res_svg';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/frames/notification_dashboard.module.css';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

type Props = {
  message: string;
  buttonText: string;
  onPressed: () => void;
  picture?: SvgPicture;
};

/** A card on the home screen that offers something for a while. */
export function NotificationDashboard({ message, buttonText, onPressed, picture }: Props) {
  const theme = useTheme();
  const color = theme.primary;
  return (
    <div className={css.notificationDashboard}>
      {picture && <SvgPictureView picture={picture} size={64} color={color} />}
      <div className={css.grid}>
        <Typography variant="small">{message}</Typography>
        <Button onClick={onPressed} className={css.button} style={{ color }}>
          {buttonText}
        </Button>
      </div>
    </div>
  );
}
