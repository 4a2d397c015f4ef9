/*
 * Serves sign-in, the forms for plays and collection items, the fan marks, the ranking pages and
 * the pictures, all from one shared World. Signing in stores the account in world.sessions under a
 * new session id. The two form routes find the account again by the SessionID cookie, while the
 * fan and user routes take the same id from the authorization header. The forms are read into
 * plain string fields first, and the helpers below then check them and change the account itself.
 */
import { type Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { now } from '#/extensions/date_time';
import { type Account, collectionFlags, type PlayPlayer } from './accounts';
import { families } from './games';
import { drawPicture } from './picture';
import { rankingPage } from './ranking_page';
import { newId, type World } from './world';

type Fields = Readonly<Record<string, string>>;

/** The pages and forms of the web site, for people who are signed in and for those who are not. */
export function site(world: World): Hono {
  const app = new Hono();

  // The username matches in any case, the password only exactly. In a fresh world the first id
  // taken is 50000001, which gives the session id "session50000001".
  app.post('/login/api/v1', async c => {
    const { credentials } = await c.req.json();
    const account = world.accounts.find(
      each =>
        each.username.toLowerCase() === String(credentials?.username).toLowerCase() &&
        each.password === credentials?.password,
    );
    if (!account) return c.json({ errors: { message: 'Invalid username or password' } }, 401);
    const session = `session${newId(world)}`;
    world.sessions.set(session, account);
    setCookie(c, 'bggusername', account.username);
    setCookie(c, 'bggpassword', `hash${account.userid}`);
    // httpOnly keeps the session id from scripts in the page, while the two cookies above stay
    // readable to them.
    setCookie(c, 'SessionID', session, { httpOnly: true });
    return c.body(null, 204);
  });

  app.post('/geekplay.php', async c => {
    const account = world.sessions.get(getCookie(c, 'SessionID') ?? '');
    // A refusal is sent with status 200, here and for collections, so a client has to look for
    // "error" in the body.
    if (!account) return c.json({ error: 'You must login to save plays' });
    const fields = await readFields(c);
    return c.json(
      fields.action === 'delete' ? deletePlay(account, fields) : savePlay(world, account, fields),
    );
  });

  app.post('/geekcollection.php', async c => {
    const account = world.sessions.get(getCookie(c, 'SessionID') ?? '');
    if (!account) return c.json({ error: 'You must login to use the collection utilities.' });
    const error = changeCollection(world, account, await readFields(c));
    return error ? c.json({ error }) : c.html('<div>Saved</div>');
  });

  // Accepts "GeekAuth session50000001" and looks up what follows the prefix. The prefix is matched
  // with exactly these capitals.
  const signedIn = (c: Context) =>
    world.sessions.get(c.req.header('authorization')?.replace(/^GeekAuth /, '') ?? '');
  const unauthorized = { message: 'Unauthorized' };

  app.get('/api/users/current', c => {
    const account = signedIn(c);
    if (!account) return c.json(unauthorized, 401);
    return c.json({ userid: account.userid, firstname: '', lastname: '', avatarfile: '' });
  });

  app.get('/api/fans', c => {
    const account = signedIn(c);
    if (!account) return c.json(unauthorized, 401);
    const gameId = Number(c.req.query('objectid'));
    const fanid = account.fans.get(gameId);
    const marks = world.accounts.filter(each => each.fans.has(gameId)).length;
    // The game's own figure and the marks set in this world are added: 120 fans and marks by 2
    // accounts give 122.
    const numfans = (world.games.get(gameId)?.fans ?? 0) + marks;
    // Spreading false adds nothing, so fanid is absent unless this account has marked the game.
    return c.json({ numfans, ...(fanid !== undefined && { fanid: String(fanid) }) });
  });

  app.post('/api/fans', async c => {
    const account = signedIn(c);
    if (!account) return c.json(unauthorized, 401);
    const { objectid } = await c.req.json();
    // The id must come as a string: "42" is accepted, the number 42 is refused.
    if (typeof objectid !== 'string') return c.json({ message: 'Invalid object' }, 400);
    // Marking a game again keeps its first fanid, so a repeated request neither adds a fan nor
    // makes an earlier id useless.
    const fanid = account.fans.get(Number(objectid)) ?? newId(world);
    account.fans.set(Number(objectid), fanid);
    return c.json({ message: 'ok', fanid: String(fanid) });
  });

  app.delete('/api/fans/:fanid', c => {
    const account = signedIn(c);
    if (!account) return c.json(unauthorized, 401);
    // The map leads from game id to fanid, so the entry is searched by its second half and deleted
    // by its first. Only this account's marks are searched, and the fanid of another account ends
    // in 404.
    const mark = [...account.fans].find(([, fanid]) => String(fanid) === c.req.param('fanid'));
    if (!mark) return c.json({ message: 'Not found' }, 404);
    account.fans.delete(mark[0]);
    return c.json({ message: 'ok' });
  });

  app.get('/browse/boardgame', c => c.html(rankingPage(world, null)));
  app.get('/:category/browse/boardgame', c => {
    const category = c.req.param('category');
    const isKnown = category === 'cgs' || families.some(({ path }) => path === category);
    return isKnown ? c.html(rankingPage(world, category)) : c.notFound();
  });

  app.get('/img/:size/:file', c => {
    // Parsing stops at the dot, so "301.png" gives 301.
    const id = Number.parseInt(c.req.param('file'), 10);
    // Pictures do get lost: these two games show what then happens.
    if (id === 301) return c.notFound();
    // This answer has status 200 but holds HTML, so the status alone does not tell a client that
    // it got a picture.
    if (id === 302) return c.html('<p>This picture is not available</p>');
    const [width, height] = c.req.param('size') === 'image' ? [450, 600] : [150, 200];
    const picture = new Uint8Array(drawPicture(id, width, height));
    return c.body(picture, 200, { 'content-type': 'image/png', 'cache-control': 'max-age=3600' });
  });

  return app;
}

async function readFields(c: Context): Promise<Fields> {
  const form = await c.req.formData();
  // If a field name occurs twice, the last content wins.
  return Object.fromEntries([...form].map(([name, content]) => [name, String(content)]));
}

function savePlay(world: World, account: Account, fields: Fields) {
  const gameId = Number(fields.objectid);
  if (!world.games.has(gameId)) return { error: 'Invalid item' };
  const old = account.plays.find(each => String(each.id) === fields.playid);
  // Without a playid a new play is made. One that is not among this account's plays is refused
  // rather than saved as new.
  if (fields.playid && !old) return { error: 'You may only edit your own plays' };

  // An edit replaces the whole play and keeps only the id: a field that is not sent gets its
  // default, not its former content. The date is cut to ten characters, so "2024-05-01 20:00"
  // becomes "2024-05-01".
  const play = {
    id: old?.id ?? newId(world),
    gameId,
    date: (fields.playdate ?? '').slice(0, 10),
    quantity: Number(fields.quantity ?? 1),
    length: Number(fields.length ?? 0),
    incomplete: fields.incomplete === '1',
    nowinstats: fields.nowinstats === '1',
    location: fields.location ?? '',
    comments: fields.comments ?? '',
    players: readPlayers(fields),
  };
  // Newest date first, and on the same date the higher id first. The assignment makes a new array,
  // so whoever holds the former one still sees the plays as they were.
  account.plays = [...account.plays.filter(each => each !== old), play].sort(
    (a, b) => b.date.localeCompare(a.date) || b.id - a.id,
  );
  // Counts entries after the save, including this one. A play with quantity 3 counts once.
  const numplays = account.plays.filter(each => each.gameId === gameId).length;
  return { playid: String(play.id), numplays, html: `Plays: <a href="#">${numplays}</a>` };
}

function readPlayers(fields: Fields): PlayPlayer[] {
  const players: PlayPlayer[] = [];
  // The first index without a playerid ends the list: with players 0, 1 and 3, the last is not
  // read. The playerid marks only that a player is there and is not stored.
  for (let i = 0; fields[`players[${i}][playerid]`] !== undefined; i++) {
    const field = (name: string) => fields[`players[${i}][${name}]`] ?? '';
    players.push({
      name: field('name'),
      username: field('username'),
      color: field('color'),
      position: field('position'),
      score: field('score'),
      win: field('win') === '1',
      rating: field('rating'),
      isNew: field('new') === '1',
    });
  }
  return players;
}

function deletePlay(account: Account, fields: Fields) {
  const left = account.plays.filter(each => String(each.id) !== fields.playid);
  // An unchanged length means that no play had this id.
  if (left.length === account.plays.length) return { error: 'Invalid play' };
  account.plays = left;
  return { success: true };
}

/** Returns the reason for a refusal, or null. */
function changeCollection(world: World, account: Account, fields: Fields): string | null {
  const gameId = Number(fields.objectid);
  // Comes before the search for an item, since a new one has no collid yet. The same game may be
  // added twice, as two items with ids of their own.
  if (fields.action === 'additem') {
    if (!world.games.has(gameId)) return 'Invalid item';
    account.collection.push({
      collid: newId(world),
      gameId,
      flags: noFlags(),
      wishlistpriority: null,
      rating: null,
      comment: '',
      lastmodified: now(),
    });
    return null;
  }

  const item = account.collection.find(each => String(each.collid) === fields.collid);
  if (!item) return 'Invalid collection item';
  if (fields.action === 'delete') {
    account.collection = account.collection.filter(each => each !== item);
  } else if (fields.fieldname === 'comment') {
    item.comment = fields.value ?? '';
  } else if (fields.fieldname === 'rating') {
    // Zero, blank and unreadable ratings all become null, which means not rated.
    item.rating = Number(fields.rating) || null;
  } else if (fields.fieldname === 'status') {
    // The form states all flags at once: one that is left out is cleared.
    for (const flag of collectionFlags) item.flags[flag] = fields[flag] === '1';
    item.wishlistpriority = Number(fields.wishlistpriority) || null;
  } else {
    return 'Invalid action';
  }
  item.lastmodified = now();
  return null;
}

/**
 * Each call builds a new object. Items must not share one, because a status change writes into it.
 */
const noFlags = () =>
  Object.fromEntries(collectionFlags.map(flag => [flag, false])) as Record<
    (typeof collectionFlags)[number],
    boolean
  >;
