import * as v from 'valibot';
import { anyText, integer, optionalText, record, text } from '#/models/bgg_board_game/json_schema';

const fans = record({ numfans: integer, fanid: optionalText });
/** How many fans a game has, and the id of the user's own mark if the user is one of them. */
export type BoardGameFans = v.InferOutput<typeof fans>;
export const BoardGameFans = { fromMap: v.parser(fans) };

const added = record({ fanid: text });
export type BoardGameAddFanResponse = v.InferOutput<typeof added>;
export const BoardGameAddFanResponse = { fromMap: v.parser(added) };

const removed = record({ message: anyText });
export type BoardGameRemoveFanResponse = v.InferOutput<typeof removed>;
export const BoardGameRemoveFanResponse = { fromMap: v.parser(removed) };
