/*
 * Feeds small XML answers to the real client and checks what it makes of gaps and odd values. Only
 * the transport is replaced, so each body passes through `BGGHttp` and the parser as in the app.
 */
import { expect, it } from 'vitest';
import { BGGHttp } from '#/bggapi/bgg_http';
import { BggClientApi2 } from '#/bggapi/bgg2/client';

const answering = (body: string) =>
  new BggClientApi2(
    new BGGHttp({
      // The status is always 200, so a failure in these tests comes from the body.
      send: async () => ({ status: 200, statusText: '', contentType: '', setCookies: [], body }),
      picture: () => Promise.reject(new Error('no pictures here')),
    }),
  );

const game = (content: string) => answering(`<items><item id="5">${content}</item></items>`);

it('reads a game of which BGG knows next to nothing', async () => {
  // A year that is no number becomes 1970, and the missing fields get their defaults.
  const almostEmpty = await game('<yearpublished value="soon"/>').getBoardGame(5);
  expect(almostEmpty).toMatchObject({
    id: 5,
    type: 'boardgame',
    name: '',
    yearPublished: 1970,
    minPlayers: 0,
    designers: [],
    average: null,
    rankBoardgame: null,
  });
});

it('takes the primary name wherever it stands, letter by letter', async () => {
  // Reading values as numbers would turn "1e3" into 1000 and "007" into 7. Entities are decoded
  // just once: `&amp;amp;` ends as `&amp;`, not as `&`.
  const names = `<name type="alternate" value="1e3"/><name type="primary" value="007 &amp; Z&#252;rich &amp;amp;"/>`;
  const { name } = await game(names).getBoardGame(5);
  expect(name).toBe('007 & Zürich &amp;');
  expect((await game('<name value="First"/><name value="Second"/>').getBoardGame(5)).name).toBe(
    'First',
  );
});

it('leaves out rankings without a place, and links without a target', async () => {
  // The link to "Nobody" has no id and is dropped. "Not Ranked" drops the second rank, and as that
  // is the one named "boardgame", `rankBoardgame` is null.
  const result = await game(`
    <link type="boardgamedesigner" value="Nobody"/><link type="boardgamedesigner" id="8" value="Ada"/>
    <ranks>
      <rank type="family" id="2" name="wargames" friendlyname="War" value="3" bayesaverage="7.5"/>
      <rank type="subtype" id="1" name="boardgame" friendlyname="All" value="Not Ranked" bayesaverage="Not Ranked"/>
    </ranks>`).getBoardGame(5);
  expect(result.designers).toEqual([{ objectId: 8, name: 'Ada' }]);
  expect(result.ranks.map(({ name }) => name)).toEqual(['wargames']);
  expect(result.rankBoardgame).toBeNull();
});

it('does not take the base game of an expansion for one of its expansions', async () => {
  // Both links have the same type; only `inbound` tells the base game 9 from the expansion 8.
  const { expansions } = await game(`
    <link type="boardgameexpansion" id="9" value="Base" inbound="true"/>
    <link type="boardgameexpansion" id="8" value="More"/>`).getBoardGame(5);
  expect(expansions).toEqual([{ objectId: 8, name: 'More' }]);
});

it('reads collection entries without rating, priority and year', async () => {
  // The list carries no total here, yet 1 is expected for its single entry. "N/A" becomes the
  // rating 0, and the missing priority becomes 3, the same default that `statusForm` sends.
  const { item } = await answering(`<items><item objectid="7" collid="70">
    <name>Lamps</name><stats><rating value="N/A"/></stats><status own="0" wishlist="1"/>
  </item></items>`).userCollection('demo');
  expect(item).toMatchObject({
    total: 1,
    items: [{ id: 7, collid: 70, rating: 0, wishlist: true, own: false, wishlistpriority: 3 }],
  });
});

it.each([
  ['12', 12],
  ['-3', -3],
  ['12.5', null],
  ['', null],
  ['won', null],
])('reads the score "%s" as %s', async (score, expected) => {
  // Only whole numbers count as scores: 12.5 gives null instead of being rounded.
  const { item } = await answering(`<plays total="1"><play id="1" date="2024-03-05">
    <item name="Lamps" objectid="7"/><players><player name="Ada" score="${score}"/></players>
  </play></plays>`).userPlays('demo', 1);
  expect(item?.plays[0]?.players[0]?.score).toBe(expected);
});

it.each([
  ['an entry without status', '<items><item objectid="7"/></items>'],
  ['half a document', '<items><item objectid="7">'],
  ['no XML', 'Rate limit exceeded'],
])('refuses a collection with %s instead of reading a part of it', async (_, body) => {
  // The promise itself rejects here; it does not resolve to a result that holds an error.
  await expect(answering(body).userCollection('demo')).rejects.toThrow();
});
