import type { CustomFieldTypes } from '#/models/enumerations';

/** A custom field together with its value for one game, play or player. */
export type CustomExtraDataState = Readonly<{
  fieldId: number;
  /** The stored value's id; null while there is none. */
  dataId: number | null;
  name: string;
  fieldType: CustomFieldTypes;
  format: string | null;
  value: string | null;
  icon: string;
  defaultData: string | null;
  /** The player's result in the play (`PlayersPlaysState.id`), not the player. */
  playerId: number | null;
  infoInListForPlayers: boolean;
}>;
