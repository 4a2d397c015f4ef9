import type { SvgPicture } from '#/res/res_svg';

const drawings = import.meta.glob<string>('./images/neko_*.svg', {
  query: '?raw',
  import: 'default',
  eager: true,
});

const picture = (name: string, size: number): SvgPicture => ({
  drawing: drawings[`./images/neko_${name}.svg`] ?? '',
  size,
});

/** The pictures of a single score sheet: the first screen does without them. */
export const NekoSvg = {
  mission1: picture('mission1', 40),
  mission2: picture('mission2', 40),
  mission3: picture('mission3', 40),
  card: picture('card', 28),
  cardEmpty: picture('card_empty', 28),
  cardFailed: picture('card_failed', 28),
  cardNoDeliver: picture('card_no_deliver', 28),
  cardChecked: picture('card_checked', 28),
  sushi: picture('sushi', 28),
};
