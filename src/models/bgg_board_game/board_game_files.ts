/*
 * Reads two answers of BGG: the list of a game's file pages, and the list of files that can be
 * downloaded. Both lists go through `entries`, so an unreadable entry is dropped, but `fromMap`
 * throws if a list has entries and none can be read.
 */
import * as v from 'valibot';
import { config } from '#/models/bgg_board_game/board_game_media';
import {
  anyText,
  entries,
  integer,
  optionalText,
  record,
  text,
  textOr,
} from '#/models/bgg_board_game/json_schema';

/**
 * Only `filepageid` is indispensable; an entry without it is dropped, while the other fields fall
 * back to "" or "0".
 */
const file = record({
  filepageid: text,
  fileid: anyText,
  filename: anyText,
  title: anyText,
  postdate: anyText,
  numpositive: textOr('0'),
  language: anyText,
});
/** A page on which BGG offers one or more files for a game. */
export type BoardGameFile = v.InferOutput<typeof file>;

const files = record({ files: entries(file), config });
export type BoardGameFiles = v.InferOutput<typeof files>;
export const BoardGameFiles = { fromMap: v.parser(files) };

/**
 * A size of "1000" becomes the number 1000; without a size or a filename the entry is dropped.
 */
const filePage = record({
  id: optionalText,
  filename: text,
  postdate: optionalText,
  /** Bytes. */
  size: integer,
  description: anyText,
});
/** One file that can be downloaded. */
export type BoardGameFilePage = v.InferOutput<typeof filePage>;

const filePages = record({ files: entries(filePage) });
export type BoardGameFilePages = v.InferOutput<typeof filePages>;
export const BoardGameFilePages = { fromMap: v.parser(filePages) };
