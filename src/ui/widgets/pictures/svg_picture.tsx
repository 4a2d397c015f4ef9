import type { SvgPicture } from '#/res/res_svg';

type Props = { picture: SvgPicture; size?: number; color?: string };

/** One of our own pictures; a one-coloured one takes the colour of the text around it. */
export function SvgPictureView({ picture, size = picture.size, color = 'currentColor' }: Props) {
  const address = `/${picture.asset}`;
  const box = { width: size, height: size, flexShrink: 0 };
  if (!picture.tinted) return <img src={address} alt="" style={box} />;
  const mask = `url(${address}) center / contain no-repeat`;
  return (
    <span
      aria-hidden
      style={{ ...box, display: 'inline-block', backgroundColor: color, mask, WebkitMask: mask }}
    />
  );
}
