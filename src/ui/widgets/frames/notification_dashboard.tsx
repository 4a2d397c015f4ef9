/*
 * Draws a card with a message, one button and, if given, a picture beside them. It keeps no state
 * of its own: a press on the button only calls the handler it was given, so whoever renders the
 * card decides when it goes away.
 */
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
  return (
    <div className={css.card}>
      {picture && <SvgPictureView picture={picture} size={64} color="var(--primary)" />}
      <div className={css.words}>
        <Typography variant="small">{message}</Typography>
        <Button onClick={onPressed}>{buttonText}</Button>
      </div>
    </div>
  );
}
