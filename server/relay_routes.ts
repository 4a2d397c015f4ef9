/*
 * Holds the table of permitted calls and the lookup that fits a request to one of its entries. The
 * lookup picks an entry by service, method and path, then checks the names in the query, JSON body
 * and form against it; the values are not looked at. The relay builds its outgoing call from the
 * entry found, whose flags decide whether the user's cookies or the server's token go along.
 */
import type { HttpRequest } from '#/platform/http_client';

/** A request that the application may make. All others are refused. */
export type Route = Readonly<{
  service: HttpRequest['service'];
  method: NonNullable<HttpRequest['method']>;
  /** "#" stands for a number. */
  path: string;
  /**
   * Permitted names, none of them required. Without this list, a query with even one name is
   * refused.
   */
  query?: readonly string[];
  /** The names that the JSON body holds, or the form fields. */
  json?: readonly string[];
  /**
   * Tested against each field name. Keep it anchored at both ends, since the names go unescaped
   * into the multipart headers, and without the "g" flag, which would make `test` remember its
   * position between calls.
   */
  form?: RegExp;
  /** Made in a user's name: cookies and authorisation go along. */
  signedIn?: true;
  /** Wants the token of our server. */
  token?: true;
}>;

/**
 * Not marked `signedIn`, so the relay leaves out the user's cookie here and sends its own token,
 * if one is set.
 */
const xml = (name: string, ...query: string[]): Route => ({
  service: 'site',
  method: 'GET',
  path: `xmlapi2/${name}`,
  query,
  token: true,
});

const json = (path: string, ...query: string[]): Route => ({
  service: 'json',
  method: 'GET',
  path: `api/${path}`,
  query,
});

const ranking = (path: string): Route => ({ service: 'site', method: 'GET', path });

const media = ['nosession', 'objectid', 'objecttype', 'pageid', 'showcount', 'size', 'sort'];

/**
 * The first entry with the same service, method and path decides alone, so a second one with other
 * names would never be reached.
 */
export const routes: readonly Route[] = [
  {
    service: 'login',
    method: 'POST',
    path: 'login/api/v1',
    json: ['credentials'],
    signedIn: true,
  },

  xml('thing', 'type', 'id', 'stats'),
  xml('collection', 'username', 'id', 'stats'),
  xml('plays', 'username', 'id', 'type', 'page'),
  xml('search', 'query', 'type', 'exact'),
  xml('hot', 'type'),
  xml('forumlist', 'type', 'id'),
  xml('forum', 'id'),
  xml('thread', 'id'),

  ranking('browse/boardgame'),
  ...[
    'abstracts',
    'cgs',
    'childrensgames',
    'familygames',
    'partygames',
    'strategygames',
    'thematic',
    'wargames',
  ].map(category => ranking(`${category}/browse/boardgame`)),

  { service: 'site', method: 'GET', path: 'api/users/current', signedIn: true },
  {
    service: 'site',
    method: 'GET',
    path: 'api/fans',
    query: ['objecttype', 'objectid', 'nosession', 'userid'],
    signedIn: true,
  },
  {
    service: 'site',
    method: 'POST',
    path: 'api/fans',
    json: ['objecttype', 'objectid'],
    signedIn: true,
  },
  { service: 'site', method: 'DELETE', path: 'api/fans/#', json: [], signedIn: true },
  {
    service: 'site',
    method: 'POST',
    path: 'geekplay.php',
    form: /^(ajax|objecttype|version|action|objectid|playdate|dateinput|length|location|quantity|incomplete|comments|nowinstats|playid|finalize|players\[\d{1,3}\]\[(playerid|name|username|color|position|score|win|rating|new)\])$/,
    signedIn: true,
  },
  {
    service: 'site',
    method: 'POST',
    path: 'geekcollection.php',
    form: /^(ajax|objecttype|action|objectid|fieldname|collid|value|rating|own|prevowned|fortrade|want|wanttobuy|wanttoplay|preordered|wishlist|wishlistpriority)$/,
    signedIn: true,
  },

  json('geekitems', 'nosession', 'objectid', 'objecttype'),
  json('geekitem/recs', 'ajax', 'objectid', 'objecttype', 'pageid'),
  json('images', 'gallery', ...media),
  json('videos', ...media, 'languageid'),
  json('files', ...media, 'languageid'),
  json('videos/#'),
  json('filepages/#/files'),
];

export function findRoute(request: HttpRequest): Route | null {
  const route = routes.find(
    each =>
      each.service === request.service &&
      each.method === (request.method ?? 'GET') &&
      pathFits(each.path.split('/'), request.path),
  );
  if (!route) return null;
  const queryFits = namesOf(request.query).every(name => route.query?.includes(name));
  // An empty list, as for DELETE, still lets an empty object through; without a list, even that is
  // refused.
  const jsonFits = route.json
    ? namesOf(request.json).every(name => route.json?.includes(name))
    : request.json === undefined;
  const formFits = namesOf(request.form).every(name => route.form?.test(name));
  return queryFits && jsonFits && formFits ? route : null;
}

/**
 * Compares segment by segment: "api/fans/#" fits ["api", "fans", "12"], but not ["api",
 * "fans/12"]. As the relay joins the segments with "/", this also keeps ".." and added slashes out
 * of the address.
 */
const pathFits = (pattern: readonly string[], path: readonly string[]) =>
  pattern.length === path.length &&
  pattern.every((part, i) => (part === '#' ? /^\d+$/.test(path[i] ?? '') : part === path[i]));

/**
 * Null and undefined have no names, so a missing query or form passes `every`.
 */
const namesOf = (value: unknown) => Object.keys(value ?? {});
