import { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { readIds } from '#/models/stored_values';

/** A field that the user added to games, plays or players. */
export type CustomFieldState = Readonly<{
  id: number | null;
  name: string;
  fieldType: CustomFieldTypes;
  entity: CustomFieldEntities;
  /** For a list of values: the choices, joined by ",". */
  defaultData: string | null;
  /** How a value is shown; "$value" stands for it. */
  format: string | null;
  /** The games that the field is limited to. */
  selectedGameIds: readonly number[];
  selectedGames: readonly GameState[];
  position: number;
  icon: string;
  infoInListForPlayers: boolean;
  numberOfPlayers: number | null;
}>;

export const CustomFieldState = {
  fromRepository: (
    row: CustomFieldRepository,
    selectedGames: readonly GameState[],
  ): CustomFieldState => ({
    ...row,
    fieldType: CustomFieldTypes[row.fieldType] ?? 'STRING',
    entity: CustomFieldEntities[row.entity] ?? 'GAME',
    selectedGameIds: readIds(row.selectedGames),
    selectedGames,
    infoInListForPlayers: row.infoInListForPlayers === 1,
  }),

  toRepository: ({ selectedGameIds, ...field }: CustomFieldState): CustomFieldRepository => ({
    ...field,
    fieldType: CustomFieldTypes.indexOf(field.fieldType),
    entity: CustomFieldEntities.indexOf(field.entity),
    selectedGames: selectedGameIds.join(','),
    infoInListForPlayers: Number(field.infoInListForPlayers),
  }),
};
