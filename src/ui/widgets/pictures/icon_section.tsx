/*
 * Maps each section of the menu to its icon and draws it through `IconLudorin`, which accepts both
 * kinds of picture.
 */
import type { BoardgameTab } from '#/models/enumerations';
import { type IconName, ResIcons } from '#/res/res_icons';
import { ResSvg, type SvgPicture } from '#/res/res_svg';
import { IconLudorin } from '#/ui/widgets/pictures/icon_ludorin';

/**
 * The `Record` type demands an entry for every `BoardgameTab`, so a new tab without an icon fails
 * the type check. Strings name glyphs of the icon font; the `ResSvg` entries are drawn as
 * pictures.
 */
const icons: Readonly<Record<BoardgameTab, IconName | SvgPicture>> = {
  DASHBOARD: ResIcons.dashboard,
  FRIENDS: ResSvg.friendsCollection,
  GAMES: ResIcons.games,
  PLAYS: ResIcons.plays,
  MORE: 'more_horiz',
  PLAYERS: ResIcons.players,
  LOCATIONS: ResIcons.location,
  LENTS: 'folder_open',
  CHALLENGES: ResSvg.challenge,
  METTINGS: ResIcons.metting,
  SHOP: ResIcons.shop,
  HOTNESS: ResIcons.hostness,
  SEARCH: ResIcons.search,
  RANKING: ResIcons.ranking,
  CREDITS: ResIcons.credits,
  COMPARE_PLAYERS: 'compare',
  LEAGUES: ResIcons.league,
  CAMPAIGNS: ResIcons.campaign,
};

type Props = { tab: BoardgameTab; size?: number; color?: string };

/** The icon of a section of the main menu. */
export const IconSection = ({ tab, ...look }: Props) => <IconLudorin icon={icons[tab]} {...look} />;
