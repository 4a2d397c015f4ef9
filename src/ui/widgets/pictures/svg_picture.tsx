import type { SvgPicture } from '#/res/res_svg';
import { iconSize } from '#/ui/widgets/pictures/icon';

type Props = { picture: SvgPicture; size?: number; color?: string };

/** One of our own pictures; a one-coloured one takes the colour of the text around it. */
export const SvgPictureView = ({ picture, size = picture.size, color }: Props) => (
  <span
    aria-hidden
    style={{
      display: 'inline-block',
      width: iconSize(size),
      height: iconSize(size),
      flexShrink: 0,
      color,
    }}
    // It is ours: nobody else can change it.
    dangerouslySetInnerHTML={{ __html: picture.drawing }}
  />
);
