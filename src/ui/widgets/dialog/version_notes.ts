/*
 * Holds the news of the app's versions as plain data: a type for one entry, a small helper that
 * builds it, and the table itself. An entry has a version, an icon and a text key; extras such as
 * a link, a second text or the choice of a theme are set only where needed. The texts are keys, to
 * be looked up in the user's language by whoever shows them.
 */
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { ResSvg, type SvgPicture } from '#/res/res_svg';

/** The news of a version. */
export type VersionNote = Readonly<{
  /**
   * Text, not a number: 1.105 stands above 1.98 in the table, although as a decimal or as plain
   * text it would come after it. Whoever compares versions has to compare the parts.
   */
  version: string;
  /**
   * Either the name of an icon or a picture of the app's own, so whoever draws it has to tell the
   * two apart.
   */
  icon: IconName | SvgPicture;
  /**
   * The number in the key is often not that of the version: 1.246 uses `version_code_1_240_msg`.
   * One cannot be derived from the other, so both are written out.
   */
  text: TextKey;
  title?: TextKey;
  /** Says that it is the latest of its kind. */
  isNew?: boolean;
  /** The way to what is told about. */
  open?: Readonly<{ text: TextKey; route: '/mini-apps' | '/image-ranking' }>;
  /** A second text, with an icon of its own. */
  more?: Readonly<{ icon?: SvgPicture; text: TextKey; variant?: 'small' | 'big' }>;
  /** Lets the theme be chosen right here. */
  withThemes?: boolean;
}>;

/**
 * Keeps the table to one short line per version, with the three required values by position and
 * the rest by name. The extras are spread last, so a `text` or `icon` among them would replace the
 * one given by position.
 */
const note = (
  version: string,
  icon: VersionNote['icon'],
  text: TextKey,
  others: Partial<VersionNote> = {},
): VersionNote => ({ version, icon, text, ...others });

/** The newest first. The first start of a version that stands here tells of it. */
export const versionNotesTable: readonly VersionNote[] = [
  note('1.246', 'apps', 'version_code_1_240_msg', {
    isNew: true,
    open: { text: 'mini_apps_title', route: '/mini-apps' },
  }),
  note('1.221', ResSvg.ai, 'version_code_1_220_msg', {
    more: { icon: ResSvg.ai, text: 'version_code_1_220_msg_2' },
  }),
  note('1.192', 'campaign', 'version_code_1_188_msg'),
  note('1.179', 'new_releases', 'version_code_1_179_msg', {
    more: { text: 'p_graf_memory', variant: 'small' },
  }),
  note('1.177', 'new_releases', 'version_code_1_176_msg'),
  note('1.163', ResSvg.customFields, 'version_code_1_163_msg'),
  note('1.158', ResSvg.customFields, 'version_code_1_157_msg'),
  note('1.155', ResSvg.imageRanking, 'version_code_1_155_msg', {
    open: { text: 'create_ranking', route: '/image-ranking' },
  }),
  note('1.152', 'reorder', 'version_code_1_152_msg'),
  note('1.150', 'shield', 'version_code_1_146_msg'),
  note('1.144', 'video_collection', 'version_code_1_142_msg'),
  note('1.141', 'compare', 'version_code_1_135_msg'),
  note('1.134', 'file_copy', 'version_code_1_128_msg'),
  note('1.127', 'forum', 'version_code_1_126_msg'),
  note('1.125', 'data_usage', 'version_code_1_122_msg'),
  note('1.115', 'tag', 'version_code_1_114_msg'),
  note('1.110', 'home', 'version_code_1_109_msg'),
  note('1.107', 'reorder', 'version_code_1_107_msg'),
  note('1.105', ResSvg.challenge, 'version_code_1_101_msg', { title: 'version_code_1_101_title' }),
  note('1.98', 'insights', 'version_code_1_98_msg'),
  note('1.94', 'casino', 'version_code_1_92_msg'),
  note('1.91', 'shop_outlined', 'version_code_1_90_msg'),
  note('1.85', 'person', 'version_code_1_85_msg'),
  note('1.82', 'groups', 'version_code_1_82_msg'),
  note('1.76', 'image', 'version_code_1_75_msg'),
  note('1.73', 'image', 'version_code_1_72_msg'),
  note('1.70', 'sort', 'version_code_1_70_msg', { isNew: true }),
  note('1.67', 'bar_chart', 'version_code_1_64_msg'),
  note('1.62', 'share', 'version_code_1_61_msg'),
  note('1.59', 'backup', 'version_code_1_57_msg'),
  note('1.56', 'phone_iphone', 'version_code_1_54_msg', { title: 'version_code_1_54_title' }),
  note('1.52', 'language', 'version_code_1_51_msg'),
  note('1.48', ResSvg.anonymousPlayer, 'version_code_1_47_msg'),
  note('1.45', 'warning', 'version_code_1_44_msg'),
  note('1.43', 'brush', 'version_code_1_42_msg', {
    title: 'version_code_1_42_title',
    withThemes: true,
  }),
  note('1.39', 'leaderboard', 'version_code_1_38_msg'),
  note('1.36', 'explore', 'version_code_1_34_msg'),
  note('1.30', 'bar_chart', 'version_code_1_29_msg'),
  note('1.26', 'category', 'version_code_1_26_msg'),
  note('1.24', 'mobile_friendly', 'version_code_1_24_msg'),
  note('1.23', 'sync', 'version_code_1_23_msg'),
  note('1.18', ResSvg.christmas, 'version_code_1_0_17_msg', {
    more: { text: 'merry_christmas', variant: 'big' },
  }),
  note('1.16', 'family_restroom', 'version_code_1_0_15_msg'),
  note('1.14', 'explore', 'version_code_1_0_13_msg'),
];
