/*
 * Answers queries about games, collections, plays, searches and forums as XML built from the
 * World. Each request passes the token check, then its route selects the data, turns it into
 * strings with tag and value, and sends them through answer. Collections and plays take a longer
 * way: listsOf supplies the lists, the route filters them, and shorten decides what is shown and
 * what total is named. Since tag inserts its content as it is and escapes only attributes, plain
 * text has to go through text before it becomes content. The one value that the routes themselves
 * change is an account's count of promises.
 */
import { type Context, Hono } from 'hono';
import { chance } from '#/services/demo/chance';
import { type CollectionItem, collectionFlags, type Play } from './accounts';
import { articlesOf, conversationOf, forumsOf, threadsOf } from './forums';
import { families, type Game, type Link } from './games';
import { listsOf } from './lag';
import { shorten } from './short_lists';
import { findAccount, imagePath, type World } from './world';
import { tag, text, value } from './xml';

const playsPerPage = 100;
const maxThings = 20;

export function xmlApi(world: World, token: string): Hono {
  const app = new Hono();

  // Has to be registered before the routes, as Hono runs handlers in that order. A route placed
  // above it would answer without a token.
  app.use(async (c, next) => {
    if (c.req.header('authorization') !== `Bearer ${token}`) return c.text('Unauthorized', 401);
    return next();
  });

  app.get('/thing', c => {
    // The set drops duplicates before the limit is checked: "5,5,7" counts as two ids.
    const ids = new Set((c.req.query('id') ?? '').split(',').map(Number));
    if (ids.size > maxThings) {
      return answer(c, error(`Cannot load more than ${maxThings} items`), 400);
    }
    const types = c.req.query('type')?.split(',');
    const withStatistics = c.req.query('stats') === '1';
    // Walks through the world rather than the ids, so the answer has the world's order, not that
    // of the request. Unknown ids and games of other types are left out without an error.
    const found = [...world.games.values()].filter(
      game => ids.has(game.id) && (!types || types.includes(game.type)),
    );
    const items = found.map(game => thing(world, game, originOf(c), withStatistics));
    return answer(c, tag('items', {}, ...items));
  });

  app.get('/collection', c => {
    const account = findAccount(world, c.req.query('username'));
    // An unknown user gets status 200 with an errors element, so clients must look into the body.
    if (!account) return answer(c, tag('errors', {}, error('Invalid username specified')));
    // Each request uses up one promise: with 2 of them, the first two requests get status 202 and
    // no items, and the third gets the collection.
    if (account.promises > 0) {
      account.promises--;
      const promise = 'Your request for this collection has been accepted and will be processed.';
      return answer(c, tag('message', {}, promise), 202);
    }
    const withStatistics = c.req.query('stats') === '1';
    const gameId = c.req.query('id');
    const items = listsOf(world, account).collection.flatMap(item => {
      const game = world.games.get(item.gameId);
      const isWanted = gameId === undefined || String(item.gameId) === gameId;
      // An item whose game is not in the world yields an empty array, which flatMap drops. This
      // happens before shorten, so such an item is not in the total either.
      return game && isWanted ? [collectionItem(item, game, originOf(c), withStatistics)] : [];
    });
    const { shown, total } = shorten(world, 'collection', items);
    // The total may differ from the number of items sent: a total of 30 with 2 unlisted items is
    // written as 32.
    return answer(c, tag('items', { totalitems: total + account.unlistedItems }, ...shown));
  });

  app.get('/plays', c => {
    const account = findAccount(world, c.req.query('username'));
    if (!account) {
      return answer(c, tag('div', { class: 'messagebox error' }, 'Invalid object or user'));
    }
    const page = Number(c.req.query('page') ?? 1);
    const { username, userid } = account;
    const gameId = c.req.query('id');
    // An id counts only together with type=thing. Otherwise the answer is an error box, again with
    // status 200.
    if (gameId !== undefined && c.req.query('type') !== 'thing') {
      return answer(c, tag('div', { class: 'messagebox error' }, 'Invalid object type'));
    }
    const plays = listsOf(world, account).plays.filter(
      each => gameId === undefined || String(each.gameId) === gameId,
    );
    const { shown, total } = shorten(world, 'plays', plays);
    // Pages count from 1, so page 2 holds the plays at index 100 to 199. A page past the end is
    // empty but still names the full total.
    const onPage = shown.slice((page - 1) * playsPerPage, page * playsPerPage);
    const attributes = { username, userid, total: total + account.unlistedPlays, page };
    return answer(c, tag('plays', attributes, ...onPage.map(each => play(world, each))));
  });

  app.get('/search', c => {
    const query = (c.req.query('query') ?? '').toLowerCase();
    const isExact = c.req.query('exact') === '1';
    // Both ways of matching ignore case. The hits are numbered after this filter, so the first may
    // well be an alternate name, which is why "primary" also requires that it equals the game's
    // name.
    const matches = (name: string) =>
      isExact ? name.toLowerCase() === query : name.toLowerCase().includes(query);
    // A game that is found by two of its names is listed twice.
    const hits = [...world.games.values()].flatMap(game =>
      [game.name, ...game.alternateNames].filter(matches).map((name, i) =>
        tag(
          'item',
          { type: game.type, id: game.id },
          tag('name', {
            type: i === 0 && name === game.name ? 'primary' : 'alternate',
            value: name,
          }),
          value('yearpublished', game.year),
        ),
      ),
    );
    // Counts names, not games: a game found by two names adds 2.
    return answer(c, tag('items', { total: hits.length }, ...hits));
  });

  app.get('/hot', c => {
    // Takes the first 50 recent games in the world's order, and the rank is just the position in
    // that list.
    const hot = [...world.games.values()].filter(game => game.year >= 2022).slice(0, 50);
    // The fifth game, at index 4, comes without a thumbnail, so a reader of this list must cope
    // with a missing one.
    const items = hot.map((game, i) =>
      tag(
        'item',
        { id: game.id, rank: i + 1 },
        ...(i === 4 ? [] : [value('thumbnail', originOf(c) + imagePath(game, 'thumbnail'))]),
        value('name', game.name),
        value('yearpublished', game.year),
      ),
    );
    return answer(c, tag('items', {}, ...items));
  });

  app.get('/forumlist', c => {
    const id = Number(c.req.query('id'));
    const forums = forumsOf(world, id).map(forum => tag('forum', { ...forum, groupid: 0 }));
    return answer(c, tag('forums', { type: 'thing', id }, ...forums));
  });

  app.get('/forum', c => {
    const id = Number(c.req.query('id'));
    const threads = threadsOf(id).map(thread => tag('thread', thread));
    return answer(c, tag('forum', { id, title: 'Forum' }, tag('threads', {}, ...threads)));
  });

  app.get('/thread', c => {
    const id = Number(c.req.query('id'));
    // Subject and body become elements of their own, and whatever else an article holds is written
    // as attributes.
    const articles = articlesOf(id).map(({ subject, body, ...article }) =>
      tag('article', article, tag('subject', {}, text(subject)), tag('body', {}, text(body))),
    );
    const subject = tag('subject', {}, text(conversationOf(id).subject));
    const content = tag('articles', {}, ...articles);
    return answer(c, tag('thread', { id, numarticles: articles.length }, subject, content));
  });

  return app;
}

/**
 * Picture addresses are built on the address that the request reached, so they fit whatever port
 * the server was given.
 */
export const originOf = (c: Context) => new URL(c.req.url).origin;

/**
 * The status is 200 unless a route names another, which is also what several refusals rely on.
 */
const answer = (c: Context, xml: string, status: 200 | 202 | 400 = 200) =>
  c.body(`<?xml version="1.0" encoding="utf-8"?>\n${xml}`, status, {
    'content-type': 'text/xml; charset=UTF-8',
  });

const error = (message: string) => tag('error', {}, tag('message', {}, text(message)));

function thing(world: World, game: Game, origin: string, withStatistics: boolean): string {
  const links = (type: string, list: readonly Link[]) =>
    list.map(({ id, name }) => tag('link', { type, id, value: name }));
  // Expansions are found by searching backwards for games that name this one as their base. If
  // game 20 has base 10, game 10 lists a plain link to 20, and game 20 lists a link to 10 with
  // inbound="true".
  const family = [...world.games.values()].filter(each => each.baseId === game.id);
  // A base that is not in the world gives undefined, and the inbound link is then left out.
  const base = game.baseId === null ? undefined : world.games.get(game.baseId);
  return tag(
    'item',
    { type: game.type, id: game.id },
    tag('thumbnail', {}, text(origin + imagePath(game, 'thumbnail'))),
    tag('image', {}, text(origin + imagePath(game, 'image'))),
    ...[game.name, ...game.alternateNames].map((name, i) =>
      tag('name', { type: i === 0 ? 'primary' : 'alternate', sortindex: 1, value: name }),
    ),
    // The service escapes descriptions twice.
    tag('description', {}, text(text(game.description))),
    value('yearpublished', game.year),
    value('minplayers', game.minPlayers),
    value('maxplayers', game.maxPlayers),
    playerPoll(game),
    agePoll(game),
    value('playingtime', game.maxTime),
    value('minplaytime', game.minTime),
    value('maxplaytime', game.maxTime),
    value('minage', game.age),
    ...links('boardgamemechanic', game.mechanics),
    ...links('boardgameexpansion', family),
    ...(base
      ? [
          tag('link', {
            type: 'boardgameexpansion',
            id: base.id,
            value: base.name,
            inbound: 'true',
          }),
        ]
      : []),
    ...links('boardgameaccessory', game.accessories),
    ...links('boardgamehonor', game.honors),
    ...links('boardgameversion', game.versions),
    ...links('boardgamedesigner', game.designers),
    ...links('boardgameartist', game.artists),
    ...links('boardgamepublisher', game.publishers),
    ...(withStatistics ? [statistics(game)] : []),
  );
}

/**
 * Makes up votes around one best number of players. With 2 to 4 players and a best of 3, the group
 * 3 gets 40 votes for "Best" and 0 for "Not Recommended", while 2 and 4 get 15 and 9. The groups 1
 * and "4+" lie outside and get 0, 2 and 50.
 */
function playerPoll(game: Game): string {
  const luck = chance(game.id + 7);
  const best = luck.between(game.minPlayers, game.maxPlayers);
  const counts = Array.from({ length: game.maxPlayers }, (_, i) => i + 1);
  // The last group is a string such as "4+", which stands for more players than the game allows.
  const groups = [...counts, `${game.maxPlayers}+`].map(count => {
    // Parsing reads "4+" as 4, so one formula does for numbers and for the last group.
    const distance = Math.abs(Number.parseInt(String(count), 10) - best);
    const isOutside = typeof count === 'string' || count < game.minPlayers;
    return tag(
      'results',
      { numplayers: count },
      tag('result', { value: 'Best', numvotes: isOutside ? 0 : Math.max(0, 40 - distance * 25) }),
      tag('result', { value: 'Recommended', numvotes: isOutside ? 2 : luck.between(10, 25) }),
      tag('result', { value: 'Not Recommended', numvotes: isOutside ? 50 : distance * 9 }),
    );
  });
  const title = 'User Suggested Number of Players';
  return tag('poll', { name: 'suggested_numplayers', title, totalvotes: 65 }, ...groups);
}

/**
 * The game's own age gets 20 votes and each other one 4. If that age is among the five, this makes
 * 20 + 4 × 4 = 36, the total stated below.
 */
function agePoll(game: Game): string {
  const results = [6, 8, 10, 12, 14].map(age =>
    tag('result', { value: age, numvotes: age === game.age ? 20 : 4 }),
  );
  return tag(
    'poll',
    { name: 'suggested_playerage', title: 'User Suggested Player Age', totalvotes: 36 },
    tag('results', {}, ...results),
  );
}

function ranks(game: Game): string {
  // A game whose family is not in the list is shown under the first family.
  const family = families.find(({ name }) => name === game.family) ?? families[0];
  const rank = game.rank ?? 'Not Ranked';
  // Derived from the plain average: 7.5 gives 7.5 × 0.9 + 0.5, written as "7.25000". A game
  // without a rank has no such figure, and both entries then say "Not Ranked" here.
  const bayesaverage = game.rank ? (game.average * 0.9 + 0.5).toFixed(5) : 'Not Ranked';
  return tag(
    'ranks',
    {},
    tag('rank', {
      type: 'subtype',
      id: 1,
      name: 'boardgame',
      friendlyname: 'Board Game Rank',
      value: rank,
      bayesaverage,
    }),
    tag('rank', {
      type: 'family',
      id: family.id,
      name: family.name,
      friendlyname: family.title,
      value: game.familyRank ?? rank,
      bayesaverage,
    }),
  );
}

/**
 * The numbers of comments and weights are fractions of the ratings, rounded down: 1000 ratings
 * give 200 comments and 33 weights.
 */
const statistics = (game: Game) =>
  tag(
    'statistics',
    { page: 1 },
    tag(
      'ratings',
      {},
      value('usersrated', game.usersRated),
      value('average', game.average),
      ranks(game),
      value('numcomments', Math.floor(game.usersRated / 5)),
      value('numweights', Math.floor(game.usersRated / 30)),
      value('averageweight', game.weight),
    ),
  );

function collectionItem(
  item: CollectionItem,
  game: Game,
  origin: string,
  withStatistics: boolean,
): string {
  // Every flag is written, as 1 or 0, so a cleared one is stated and not just absent. The wishlist
  // priority, in contrast, is left out when it is null.
  const status = Object.fromEntries(
    collectionFlags.map(flag => [flag, item.flags[flag] ? 1 : 0] as const),
  );
  // An item without a rating still has a rating element, with "N/A" in place of the number, so it
  // cannot be read as a number unchecked.
  const rating = { value: item.rating ?? 'N/A' };
  // The name of the edition, where there is one, takes the place of the game's name.
  return tag(
    'item',
    { objecttype: 'thing', objectid: game.id, subtype: game.type, collid: item.collid },
    tag('name', { sortindex: 1 }, text(item.edition ?? game.name)),
    tag('yearpublished', {}, text(game.year)),
    tag('image', {}, text(origin + imagePath(game, 'image'))),
    tag('thumbnail', {}, text(origin + imagePath(game, 'thumbnail'))),
    ...(withStatistics
      ? [tag('stats', {}, tag('rating', rating, value('average', game.average), ranks(game)))]
      : []),
    tag('status', {
      ...status,
      ...(item.wishlistpriority !== null && { wishlistpriority: item.wishlistpriority }),
      lastmodified: item.lastmodified,
    }),
    ...(item.comment ? [tag('comment', {}, text(item.comment))] : []),
  );
}

function play(world: World, shown: Play): string {
  const { id, date, quantity, length, location, comments } = shown;
  // The userid is looked up by the exact username, capitals included. Players without a matching
  // account get 0, as does a rating left blank.
  const players = shown.players.map(player =>
    tag('player', {
      username: player.username,
      userid: world.accounts.find(each => each.username === player.username)?.userid ?? 0,
      name: player.name,
      startposition: player.position,
      color: player.color,
      score: player.score,
      new: player.isNew ? 1 : 0,
      rating: player.rating || 0,
      win: player.win ? 1 : 0,
    }),
  );
  // Comments and players are left out altogether when there are none, so a reader must not expect
  // empty elements. A play of a game that is not in the world keeps its objectid but has an empty
  // name.
  return tag(
    'play',
    {
      id,
      date,
      quantity,
      length,
      incomplete: shown.incomplete ? 1 : 0,
      nowinstats: shown.nowinstats ? 1 : 0,
      location,
    },
    tag('item', {
      name: world.games.get(shown.gameId)?.name ?? '',
      objecttype: 'thing',
      objectid: shown.gameId,
    }),
    ...(comments ? [tag('comments', {}, text(comments))] : []),
    ...(players.length > 0 ? [tag('players', {}, ...players)] : []),
  );
}
