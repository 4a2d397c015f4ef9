/*
 * Builds the full record of a game from one item element. Missing basic numbers become 0, or 1970
 * for the year, while the averages, the rank and the counts of votes and comments stay null, so
 * that "unknown" can be told from zero. Links, ranks and polls repeat within an item: they are
 * collected at any depth, and an entry that lacks a needed attribute is dropped without failing
 * the game.
 */
import {
  readAtributeString,
  readDoubleAttribute,
  readDoubleValue,
  readIntAttribute,
  readIntValue,
  readPrimaryString,
  readRankBoardgame,
  readString,
  type XmlObjectSpec,
} from '#/bggapi/bgg2/spec';
import { descendants, type XmlElement } from '#/bggapi/bgg2/xml';
import type { BoardGame, BoardGameObject, BoardGameRank } from '#/models/bgg_board_game/board_game';
import type { BoardGamePoll, BoardGamePollResults } from '#/models/bgg_board_game/board_game_poll';

export const BoardGameObjectSpec: XmlObjectSpec<BoardGame> = {
  decode: item => {
    // Collects the links once; each call below only filters that list by its type.
    const links = readLinks(item);
    return {
      id: readIntAttribute(item, 'id') ?? 0,
      type: readAtributeString(item, 'type') ?? 'boardgame',
      name: readPrimaryString(item),
      yearPublished: readIntValue(item, 'yearpublished') ?? 1970,
      minPlayers: readIntValue(item, 'minplayers') ?? 0,
      playingTime: readIntValue(item, 'playingtime') ?? 0,
      maxPlayers: readIntValue(item, 'maxplayers') ?? 0,
      minPlayTime: readIntValue(item, 'minplaytime') ?? 0,
      maxPlayTime: readIntValue(item, 'maxplaytime') ?? 0,
      age: readIntValue(item, 'minage') ?? 0,
      description: readString(item, 'description'),
      thumbnail: readString(item, 'thumbnail'),
      image: readString(item, 'image'),
      designers: links('boardgamedesigner'),
      artists: links('boardgameartist'),
      mechanics: links('boardgamemechanic'),
      expansions: links('boardgameexpansion'),
      accessories: links('boardgameaccessory'),
      publishers: links('boardgamepublisher'),
      honors: links('boardgamehonor'),
      versions: links('boardgameversion'),
      average: readDoubleValue(item, 'average'),
      averageweight: readDoubleValue(item, 'averageweight'),
      rankBoardgame: readRankBoardgame(item),
      polls: descendants(item, 'poll').flatMap(readPoll),
      numComment: readIntValue(item, 'numcomments'),
      numWeights: readIntValue(item, 'numweights'),
      usersRated: readIntValue(item, 'usersrated'),
      ranks: descendants(item, 'rank').flatMap(readRank),
    };
  },
};

function readLinks(item: XmlElement): (type: string) => readonly BoardGameObject[] {
  // An expansion names its base game among the expansions, marked as inbound.
  const links = descendants(item, 'link').filter(link => link.attributes.inbound !== 'true');
  // A type that no link has gives an empty list, not null.
  return type =>
    links
      .filter(link => link.attributes.type === type)
      .flatMap(link => {
        const objectId = readIntAttribute(link, 'id');
        const name = link.attributes.value;
        // Compared with null and undefined, so an empty name still counts as present.
        return objectId === null || name === undefined ? [] : [{ objectId, name }];
      });
}

/** Empty for a ranking that the game has no place in: its value is "Not Ranked". */
function readRank(rank: XmlElement): readonly BoardGameRank[] {
  const { name, type, friendlyname: friendlyName } = rank.attributes;
  const id = readIntAttribute(rank, 'id');
  const value = readIntAttribute(rank, 'value');
  const bayesaverage = readDoubleAttribute(rank, 'bayesaverage');
  if (name === undefined || type === undefined || friendlyName === undefined) return [];
  // A rank whose place is known is dropped as well when its `bayesaverage` is no number.
  if (id === null || value === null || bayesaverage === null) return [];
  return [{ name, type, id, friendlyName, value, bayesaverage }];
}

/**
 * A poll needs a name, a title and a vote count to be kept. Groups without a readable result are
 * then removed, so a poll that nobody has voted in may remain with empty `results`.
 */
function readPoll(poll: XmlElement): readonly BoardGamePoll[] {
  const { name, title } = poll.attributes;
  const totalvotes = readIntAttribute(poll, 'totalvotes');
  if (name === undefined || title === undefined || totalvotes === null) return [];
  const results = descendants(poll, 'results').map(readPollResults);
  return [{ title, totalvotes, name, results: results.filter(group => group.results.length > 0) }];
}

/**
 * `numPlayers` stays the text of the attribute, and is null in a poll whose groups are not split
 * by players.
 */
const readPollResults = (group: XmlElement): BoardGamePollResults => ({
  numPlayers: group.attributes.numplayers ?? null,
  results: descendants(group, 'result').flatMap(result => {
    // The value is kept as text, since an answer of a poll need not be a number; only the votes
    // are read as one.
    const { value } = result.attributes;
    const numvotes = readIntAttribute(result, 'numvotes');
    return value === undefined || numvotes === null ? [] : [{ value, numvotes }];
  }),
});
