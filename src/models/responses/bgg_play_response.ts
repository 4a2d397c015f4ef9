import * as v from 'valibot';
import { integer, text } from '#/models/bgg_board_game/json_schema';

const response = v.pipe(
  v.object({ playid: text }),
  v.transform(({ playid }) => {
    const id = v.safeParse(integer, playid);
    return { playId: id.success ? id.output : null };
  }),
  v.readonly(),
);
/** The id that a saved play has on BGG. */
export type BGGPlayResponse = v.InferOutput<typeof response>;
export const BGGPlayResponse = { fromMap: v.parser(response) };
