import * as v from 'valibot';
import { integer, list, record, text } from '#/models/bgg_board_game/json_schema';

const image = v.pipe(
  v.object({ 'src@2x': text }),
  v.transform(source => ({ src2x: source['src@2x'] })),
  v.readonly(),
);

const item = record({ id: text, name: text });
/** The recommended game; `id` is its BGG id. */

const game = record({ rank: v.nullish(integer, 0), yearpublished: text, image, item });
export type RelatedGamesData = v.InferOutput<typeof game>;

const games = v.pipe(
  v.object({ recs: list(game) }),
  v.transform(answer => ({ items: answer.recs })),
  v.readonly(),
);
/** What fans of one game also like. */
export type RelatedGamesLists = v.InferOutput<typeof games>;
export const RelatedGamesLists = { fromMap: v.parser(games) };
