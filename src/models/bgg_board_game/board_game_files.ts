import * as v from 'valibot';
import { config } from '#/models/bgg_board_game/board_game_media';
import {
  integer,
  list,
  optionalText,
  record,
  text,
  textOr,
} from '#/models/bgg_board_game/json_schema';

const file = record({
  filepageid: text,
  fileid: text,
  filename: text,
  title: text,
  postdate: text,
  numpositive: textOr('0'),
  language: textOr(''),
});
/** A page on which BGG offers one or more files for a game. */
export type BoardGameFile = v.InferOutput<typeof file>;

const files = record({ files: list(file), config });
export type BoardGameFiles = v.InferOutput<typeof files>;
export const BoardGameFiles = { fromMap: v.parser(files) };

const filePage = record({
  id: optionalText,
  filename: text,
  postdate: optionalText,
  /** Bytes. */
  size: integer,
  description: text,
});
/** One file that can be downloaded. */
export type BoardGameFilePage = v.InferOutput<typeof filePage>;

const filePages = record({ files: list(filePage) });
export type BoardGameFilePages = v.InferOutput<typeof filePages>;
export const BoardGameFilePages = { fromMap: v.parser(filePages) };
