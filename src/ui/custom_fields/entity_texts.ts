import type { TextKey } from '#/localizations/boardgame_localizations';
import type { CustomFieldEntities } from '#/models/enumerations';
import { type IconName, ResIcons } from '#/res/res_icons';

type EntityTexts = Readonly<{
  entity: CustomFieldEntities;
  name: TextKey;
  add: TextKey;
  icon: IconName;
}>;

/** The kinds of things that have custom fields. Values of the last kind belong to one player in one play. */
export const entityTexts: readonly EntityTexts[] = [
  {
    entity: 'GAME',
    name: 'custom_field_games',
    add: 'new_custom_field_for_games',
    icon: ResIcons.games,
  },
  {
    entity: 'PLAY',
    name: 'custom_field_plays',
    add: 'new_custom_field_for_plays',
    icon: ResIcons.plays,
  },
  {
    entity: 'PLAYER',
    name: 'custom_field_players',
    add: 'new_custom_field_for_players',
    icon: ResIcons.players,
  },
];
