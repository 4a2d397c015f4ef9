import * as v from 'valibot';
import { integer, record } from '#/models/bgg_board_game/json_schema';

const profile = record({ userid: integer });
/** The signed-in user, by the number that BGG knows the user under. */
export type BoardGameProfile = v.InferOutput<typeof profile>;
export const BoardGameProfile = { fromMap: v.parser(profile) };
