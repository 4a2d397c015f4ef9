import * as v from 'valibot';
import { anyText, entries, integer, record, text } from '#/models/bgg_board_game/json_schema';

const image = v.pipe(
  v.object({ 'src@2x': anyText }),
  v.transform(source => ({ src2x: source['src@2x'] })),
  v.readonly(),
);

const item = record({ id: text, name: text });
/** The recommended game; `id` is its BGG id. */

const game = record({ rank: v.nullish(integer, 0), yearpublished: anyText, image, item });
export type RelatedGamesData = v.InferOutput<typeof game>;

const games = v.pipe(
  v.object({ recs: entries(game) }),
  v.transform(answer => ({ items: answer.recs })),
  v.readonly(),
);
/** Games that fans of this one also like. */
export type RelatedGamesLists = v.InferOutput<typeof games>;
export const RelatedGamesLists = { fromMap: v.parser(games) };
