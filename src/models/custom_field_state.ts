import { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { readIds } from '#/models/stored_values';

/** A field that the user added to games, plays or players. */
export type CustomFieldState = Readonly<{
  id: number;
  name: string;
  fieldType: CustomFieldTypes;
  entity: CustomFieldEntities;
  /** For a list of values: the choices, joined by ",". */
  defaultData: string | null;
  /** How a value is shown; "$value" stands for it. */
  format: string | null;
  /** The games that the field is limited to. */
  selectedGameIds: readonly number[];
  selectedGames: readonly StoredGame[];
  position: number;
  icon: string;
  infoInListForPlayers: boolean;
  numberOfPlayers: number | null;
}>;

/** The choices that a list of values offers. */
export const readChoices = (defaultData: string | null): string[] => [
  ...new Set(
    (defaultData ?? '')
      .split(',')
      .map(choice => choice.trim())
      .filter(Boolean),
  ),
];

/** A comma would part a choice in two: in "2,5 mm" a point says the same, elsewhere a semicolon. */
export const joinChoices = (choices: readonly string[]): string =>
  choices.map(choice => choice.replace(/(\d),(?=\d)/g, '$1.').replaceAll(',', ';')).join(',');

export const CustomFieldState = {
  fromRepository: (
    row: Stored<CustomFieldRepository>,
    selectedGames: readonly StoredGame[],
  ): CustomFieldState => ({
    ...row,
    fieldType: CustomFieldTypes[row.fieldType] ?? 'STRING',
    entity: CustomFieldEntities[row.entity] ?? 'GAME',
    selectedGameIds: readIds(row.selectedGames),
    selectedGames,
    infoInListForPlayers: row.infoInListForPlayers === 1,
  }),

  toRepository: ({
    selectedGameIds,
    ...field
  }: Draft<CustomFieldState>): CustomFieldRepository => ({
    ...field,
    fieldType: CustomFieldTypes.indexOf(field.fieldType),
    entity: CustomFieldEntities.indexOf(field.entity),
    selectedGames: selectedGameIds.join(','),
    infoInListForPlayers: Number(field.infoInListForPlayers),
  }),
};
