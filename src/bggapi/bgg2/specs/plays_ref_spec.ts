/*
 * Decodes one page of a user's plays. Each play is read twice: into typed fields with defaults,
 * and into `texts`, which keep the attributes as they were written. `PlaysRefSpec` reads the page
 * and hands each play to `PlayRefSpec`, which calls the specs for players and texts. An error in
 * one play ends the reading of the whole page.
 */
import {
  readAtributeBoolByNumber,
  readAtributeString,
  readElement,
  readIntAttribute,
  readList,
  readString,
  type XmlObjectSpec,
} from '#/bggapi/bgg2/spec';
import { getDateStringDB, readPlayDate } from '#/extensions/date_time';
import type { PlayerRef, PlayRef, PlaysRef } from '#/models/bgg_board_game/play_ref';
import type { PlayerTexts, PlayTexts } from '#/models/play_texts';

/**
 * Reads the attributes directly, so a value that is no number survives here. `position` comes from
 * the attribute startposition.
 */
const PlayerTextsSpec: XmlObjectSpec<PlayerTexts> = {
  decode: ({ attributes }) => ({
    name: attributes.name ?? '',
    username: attributes.username ?? '',
    color: attributes.color ?? '',
    position: attributes.startposition ?? '',
    score: attributes.score ?? '',
    win: attributes.win ?? '',
    rating: attributes.rating ?? '',
    new: attributes.new ?? '',
  }),
};

/**
 * A missing score stays null, which keeps it apart from a score of 0; a missing rating or start
 * position becomes 0.
 */
const PlayerRefSpec: XmlObjectSpec<PlayerRef> = {
  decode: player => ({
    username: readAtributeString(player, 'username') ?? '',
    name: readAtributeString(player, 'name') ?? '',
    bggUserId: readIntAttribute(player, 'userid') ?? 0,
    score: readIntAttribute(player, 'score'),
    win: readAtributeBoolByNumber(player, 'win'),
    rating: readIntAttribute(player, 'rating') ?? 0,
    color: readAtributeString(player, 'color'),
    startPosition: readIntAttribute(player, 'startposition') ?? 0,
  }),
};

/** A play as it has to be sent back: nothing in it is read as a number or a date. */
const PlayTextsSpec: XmlObjectSpec<PlayTexts> = {
  // A missing value becomes "" and gets no other default: without a quantity this holds "", while
  // `PlayRefSpec` says 1. The game's id comes from the inner item element and the comments from an
  // element of their own; the rest are attributes of the play.
  decode: play => ({
    facts: {
      objectid: readElement(play, 'item')?.attributes.objectid ?? '',
      playdate: play.attributes.date ?? '',
      length: play.attributes.length ?? '',
      location: play.attributes.location ?? '',
      quantity: play.attributes.quantity ?? '',
      incomplete: play.attributes.incomplete ?? '',
      comments: readString(play, 'comments'),
      nowinstats: play.attributes.nowinstats ?? '',
    },
    players: readList(play, 'player', PlayerTextsSpec),
  }),
};

/** A play without its game raises an error, so that no incomplete log is taken for the whole. */
const PlayRefSpec: XmlObjectSpec<PlayRef> = {
  decode: play => {
    // The name and id of the game are on this inner element, not on the play.
    const item = readElement(play, 'item');
    if (!item) throw new Error('A play without game');
    return {
      id: readIntAttribute(play, 'id'),
      date: getDateStringDB(readPlayDate(readAtributeString(play, 'date') ?? '')),
      comments: readString(play, 'comments'),
      location: readAtributeString(play, 'location') ?? '',
      quantity: readIntAttribute(play, 'quantity') ?? 1,
      length: readIntAttribute(play, 'length') ?? 0,
      incomplete: readIntAttribute(play, 'incomplete') ?? 0,
      gameName: readAtributeString(item, 'name') ?? '',
      gameId: readIntAttribute(item, 'objectid') ?? 0,
      players: readList(play, 'player', PlayerRefSpec),
      nowinstats: readIntAttribute(play, 'nowinstats') ?? 0,
      texts: PlayTextsSpec.decode(play),
    };
  },
};

/**
 * `total` is the figure that the answer states and is not counted from `plays`, which hold one
 * page only.
 */
export const PlaysRefSpec: XmlObjectSpec<PlaysRef> = {
  decode: plays => ({
    username: readAtributeString(plays, 'username') ?? '',
    userId: readIntAttribute(plays, 'userid') ?? 0,
    total: readIntAttribute(plays, 'total') ?? 0,
    page: readIntAttribute(plays, 'page') ?? 1,
    plays: readList(plays, 'play', PlayRefSpec),
  }),
};
