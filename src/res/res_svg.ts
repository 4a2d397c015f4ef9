import type { PlayerState } from '#/models/player_state';

/** One of our own pictures. It is square. */
export type SvgPicture = Readonly<{
  /** The content of the SVG. "currentColor" is the colour of the text around the picture. */
  drawing: string;
  size: number;
}>;

/** They come with the code, not as files: so they show together with the text, and take less time. */
const drawings = import.meta.glob<string>('./images/ic_*.svg', {
  query: '?raw',
  import: 'default',
  eager: true,
});

const picture = (name: string, size = 30): SvgPicture => ({
  drawing: drawings[`./images/ic_${name}.svg`] ?? '',
  size,
});

export const ResSvg = {
  ai: picture('ai'),
  imageRanking: picture('image_ranking'),
  customFields: picture('custom_fields'),
  language: picture('language'),
  dice: picture('dice'),
  challenge: picture('challenge'),
  friendsCollection: picture('friends_collection'),
  allGames: picture('all_games'),
  owned: picture('owned'),
  prevOwned: picture('prev_owned'),
  forTrade: picture('for_trade'),
  want: picture('want'),
  wantToPlay: picture('wanttoplay'),
  wantToBuy: picture('wanttobuy'),
  wishlist: picture('wishlist'),
  preordered: picture('preordered'),
  anonymousPlayer: picture('anonymous_player'),
  automa: picture('automa'),
  ghost: picture('ghost'),
  pumpkin: picture('pumpkin'),
  christmas: picture('christmas'),
  christmas2: picture('christmas2'),
};

/** Stands in place of a photo for players who are nobody in particular. */
export const pictureOfPlayer = ({
  isAutoma,
  isAnonymous,
}: Pick<PlayerState, 'isAutoma' | 'isAnonymous'>): SvgPicture | null => {
  if (isAutoma) return ResSvg.automa;
  return isAnonymous ? ResSvg.anonymousPlayer : null;
};
