import type { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';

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
