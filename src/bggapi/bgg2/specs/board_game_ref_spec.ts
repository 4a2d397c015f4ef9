/*
 * Turns the item elements of searches, hot lists and name requests into small records. Missing
 * values get a default here (0 for an id or rank, 1970 for a year, "" for a text), so a sparse
 * item still decodes.
 */
import {
  readIntAttribute,
  readIntValue,
  readStringValue,
  type XmlObjectSpec,
} from '#/bggapi/bgg2/spec';
import { descendants } from '#/bggapi/bgg2/xml';
import type {
  BoardGameNamesRef,
  BoardGameRef,
  HotRef,
} from '#/models/bgg_board_game/board_game_ref';

export const BoardGameRefSpec: XmlObjectSpec<BoardGameRef> = {
  decode: item => ({
    id: readIntAttribute(item, 'id') ?? 0,
    yearPublished: readIntValue(item, 'yearpublished') ?? 1970,
    name: readStringValue(item, 'name'),
  }),
};

/**
 * An element without a value attribute yields `[]`, which `flatMap` flattens away, so the names
 * hold no gaps and keep the order of the document.
 */
export const BoardGameNamesRefSpec: XmlObjectSpec<BoardGameNamesRef> = {
  decode: item => ({
    names: descendants(item, 'name').flatMap(name => name.attributes.value ?? []),
  }),
};

export const HotRefSpec: XmlObjectSpec<HotRef> = {
  decode: item => ({
    id: readIntAttribute(item, 'id') ?? 0,
    rank: readIntAttribute(item, 'rank') ?? 0,
    yearPublished: readIntValue(item, 'yearpublished') ?? 1970,
    name: readStringValue(item, 'name'),
    thumbnail: readStringValue(item, 'thumbnail'),
  }),
};
