/** One of our own pictures. It is square. */
export type SvgPicture = Readonly<{
  asset: string;
  size: number;
  /** Drawn in one colour, that of the text around it or a given one; others have their own. */
  tinted: boolean;
}>;

const tinted = (name: string): SvgPicture => ({ ...colored(name, 30), tinted: true });

const colored = (name: string, size: number): SvgPicture => ({
  asset: `assets/images/ic_${name}.svg`,
  size,
  tinted: false,
});

export const ResSvg = {
  ai: tinted('ai'),
  imageRanking: tinted('image_ranking'),
  customFields: tinted('custom_fields'),
  language: tinted('language'),
  dice: tinted('dice'),
  challenge: tinted('challenge'),
  friendsCollection: tinted('friends_collection'),
  allGames: tinted('all_games'),
  owned: tinted('owned'),
  prevOwned: tinted('prev_owned'),
  forTrade: tinted('for_trade'),
  want: tinted('want'),
  wantToPlay: tinted('wanttoplay'),
  wantToBuy: tinted('wanttobuy'),
  wishlist: tinted('wishlist'),
  preordered: tinted('preordered'),
  anonymousPlayer: tinted('anonymous_player'),
  automa: tinted('automa'),
  ghost: tinted('ghost'),
  pumpkin: tinted('pumpkin'),
  christmas: tinted('christmas'),
  christmas2: tinted('christmas2'),

  nekoMission1: colored('neko_mission1', 40),
  nekoMission2: colored('neko_mission2', 40),
  nekoMission3: colored('neko_mission3', 40),
  nekoCard: colored('neko_card', 28),
  nekoCardEmpty: colored('neko_card_empty', 28),
  nekoCardFailed: colored('neko_card_failed', 28),
  nekoCardNoDeliver: colored('neko_card_no_deliver', 28),
  nekoCardChecked: colored('neko_card_checked', 28),
  nekoSushi: colored('neko_sushi', 28),
};
