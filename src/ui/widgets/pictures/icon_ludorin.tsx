import type { IconName } from '#/res/res_icons';
import type { SvgPicture } from '#/res/res_svg';
import { Icon } from '#/ui/widgets/pictures/icon';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

type Props = { icon: IconName | SvgPicture; size?: number; color?: string };

/** An icon of the icon font or one of our own pictures, whichever a section or feature has. */
export const IconLudorin = ({ icon, size = 24, color }: Props) =>
  typeof icon === 'string' ? (
    <Icon name={icon} size={size} color={color} />
  ) : (
    <SvgPictureView picture={icon} size={size} color={color} />
  );
