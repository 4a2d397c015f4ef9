import * as v from 'valibot';
import { anyText, entries, integer, record, text } from '#/models/bgg_board_game/json_schema';

const link = record({ objecttype: text, objectid: text, href: anyText, name: text });
const links = entries(link);

/** A game, accessory or issue that a company or person has a part in. */
export type BoardGameLink = v.InferOutput<typeof link>;

const companyLinks = record({
  boardgame: links,
  boardgameaccessory: links,
  boardgameissue: links,
});
export type BoardGameCompanyLinks = v.InferOutput<typeof companyLinks>;

const personLinks = record({
  boardgamedesigner: links,
  boardgamesolodesigner: links,
  boardgameartist: links,
  boardgamedeveloper: links,
  boardgamegraphicdesigner: links,
  boardgamesculptor: links,
  boardgameeditor: links,
  boardgameinsertdesigner: links,
  boardgamewriter: links,
  boardgameaccessorydesigner: links,
  boardgameaccessoryartist: links,
  boardgameissueauthor: links,
  boardgameissueartist: links,
});
export type BoardGamePersonLinks = v.InferOutput<typeof personLinks>;

/** The games and accessories, but not the other people and pages. */
export const linkedThings = (
  links: BoardGameCompanyLinks | BoardGamePersonLinks,
): BoardGameLink[] =>
  Object.values(links)
    .flat()
    .filter(({ objecttype }) => objecttype === 'thing');

const page = {
  itemid: integer,
  objectid: integer,
  href: anyText,
  name: text,
  description: anyText,
  imageurl: anyText,
};

const company = record({ ...page, links: companyLinks });
/** BGG's page of a publisher. */
export type BoardGameCompany = v.InferOutput<typeof company>;
export const BoardGameCompany = { fromMap: v.parser(company) };

const person = record({ ...page, links: personLinks });
/** BGG's page of a designer, artist ... */
export type BoardGamePerson = v.InferOutput<typeof person>;
export const BoardGamePerson = { fromMap: v.parser(person) };

const mechanic = record({ href: text });
/** BGG's page about a mechanic. */
export type BoardGameMechanic = v.InferOutput<typeof mechanic>;
export const BoardGameMechanic = { fromMap: v.parser(mechanic) };
