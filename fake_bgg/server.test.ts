/*
 * Tests the service over HTTP: collection, plays, limits, and answers that fail or come late. One
 * service runs for the whole file and is reset before each test, while every test makes its own
 * clients. The helpers build the requests and the tests check either the raw texts of the answers
 * or what a later reading shows.
 */
import { afterAll, beforeEach, expect, test } from 'vitest';
import type { HttpClient, HttpRequest, HttpResponse } from '#/platform/http_client';
import { startBggForTests } from './with_relay';

const way = await startBggForTests();
// Limits, faults and changed accounts would otherwise carry over; a limit of two requests, for
// instance, would make the following tests fail.
beforeEach(() => way.bgg.reset());
afterAll(() => way.close());

const signInAs = (client: HttpClient, username: string) =>
  client.send({
    service: 'login',
    method: 'POST',
    path: ['login', 'api', 'v1'],
    json: { credentials: { username, password: 'meeple' } },
  });

async function signIn(): Promise<HttpClient> {
  const client = way.newClient();
  await signInAs(client, 'newcomer');
  return client;
}

const collectionForm = (form: Record<string, string>): HttpRequest => ({
  service: 'site',
  method: 'POST',
  path: ['geekcollection.php'],
  form,
});

/**
 * A status of 202 means that the list is still being prepared, so the same request is sent once
 * more.
 */
const readCollection = async (client: HttpClient) => {
  const query = { username: 'newcomer', stats: '1' };
  const request: HttpRequest = { service: 'site', path: ['xmlapi2', 'collection'], query };
  const first = await client.send(request);
  return first.status === 202 ? (await client.send(request)).body : first.body;
};

test('a game added, rated and wished for is in the collection until it is removed', async () => {
  const client = await signIn();
  await client.send(collectionForm({ action: 'additem', objectid: '7' }));
  const added = await readCollection(client);
  expect(added).toContain('<rating value="N/A">');
  // Later changes need the id of the collection entry, which is not the game's id and appears only
  // in the list.
  const collid = /collid="(\d+)"/.exec(added)?.[1] ?? '';

  const save = { action: 'savedata', collid, objectid: '7' };
  await client.send(collectionForm({ ...save, fieldname: 'rating', rating: '7.50' }));
  // The status form names only what is set. Owning is left out, and so the entry is expected to
  // come back with own="0".
  const wish = { fieldname: 'status', wishlist: '1', wishlistpriority: '2' };
  await client.send(collectionForm({ ...save, ...wish }));
  const saved = await readCollection(client);
  expect(saved).toContain('<rating value="7.5">');
  expect(saved).toContain('own="0"');
  expect(saved).toContain('wishlist="1" preordered="0" wishlistpriority="2"');

  await client.send(collectionForm({ action: 'delete', collid, objectid: '7' }));
  expect(await readCollection(client)).toContain('<items totalitems="0"');
});

test('a refusal comes with status 200', async () => {
  const client = await signIn();
  // The client still sends its old cookie, but the session behind it is gone. Callers have to look
  // for the error in the body, as the status does not show it.
  way.bgg.expire();
  const answer = await client.send(collectionForm({ action: 'additem', objectid: '7' }));
  expect(answer.status).toBe(200);
  expect(JSON.parse(answer.body).error).toContain('You must login');
});

test('too many requests or sign-ins are refused for a while', async () => {
  // The requests run strictly one after another, because their order decides which of them is
  // refused.
  const statuses = async (asks: (() => Promise<HttpResponse>)[]) => {
    const found: number[] = [];
    for (const ask of asks) found.push((await ask()).status);
    return found;
  };
  const read = () => way.newClient().send({ service: 'site', path: ['browse', 'boardgame'] });
  const login = (username: string) => () => signInAs(way.newClient(), username);
  way.bgg.limit({ signIns: 2 });
  // Sign-ins are counted for each user: the third of newcomer is refused, while nora and a plain
  // request still get through.
  const signIns = [login('newcomer'), login('newcomer'), login('newcomer'), login('nora'), read];
  expect(await statuses(signIns)).toEqual([204, 204, 429, 204, 200]);
  // Setting a limit also forgets the earlier requests, so the five above do not count towards
  // these two.
  way.bgg.limit({ requests: 2, seconds: 0.5 });
  expect(await statuses([read, read, read])).toEqual([200, 200, 429]);
  // Refused requests count as well, so the wait has to outlast the half second since the last of
  // the three.
  await new Promise(resolve => setTimeout(resolve, 600));
  expect(await statuses([read])).toEqual([200]);
});

test('a "thing" request takes 20 ids', async () => {
  const ask = async (count: number) => {
    // Joining without a separator argument puts commas between the ids, as in "1,2,3".
    const id = Array.from({ length: count }, (_, i) => i + 1).join();
    const path = ['xmlapi2', 'thing'];
    return (await way.newClient().send({ service: 'site', path, query: { id } })).status;
  };
  expect([await ask(20), await ask(21)]).toEqual([200, 400]);
});

/**
 * The given fields come last and so replace the defaults, which lets a test turn the request into
 * a deletion.
 */
const sendPlay = (client: HttpClient, form: Record<string, string>) =>
  client.send({
    service: 'site',
    method: 'POST',
    path: ['geekplay.php'],
    form: { action: 'save', objectid: '7', playdate: '2024-03-05', ...form },
  });

const readPlays = async (client: HttpClient) => {
  const query = { username: 'newcomer' };
  return (await client.send({ service: 'site', path: ['xmlapi2', 'plays'], query })).body;
};

// Scores, positions and ratings are free texts here: "7+3" and "good" must come back unchanged,
// not read as numbers.
test('a play keeps whatever texts its players came with', async () => {
  const client = await signIn();
  const field = (name: string) => `players[0][${name}]`;
  await sendPlay(client, {
    [field('playerid')]: 'player_0',
    [field('score')]: '7+3',
    [field('position')]: 'good',
    [field('rating')]: '8',
    [field('new')]: '1',
  });
  expect(await readPlays(client)).toContain(
    'startposition="good" color="" score="7+3" new="1" rating="8"',
  );
});

test('an answer that breaks off or says nothing leaves the play stored', async () => {
  const client = await signIn();
  // The play is stored although its sender gets no usable answer. Both attempts therefore count in
  // the total of 2, and blindly sending again would make duplicates.
  const fault = { match: '/geekplay.php', isCarriedOut: true };
  way.bgg.next({ ...fault, breaksOff: true });
  await expect(sendPlay(client, {})).rejects.toMatchObject({ reason: 'unreachable' });
  way.bgg.next({ ...fault, status: 200, body: '<html>' });
  expect((await sendPlay(client, {})).body).toBe('<html>');
  expect(await readPlays(client)).toContain('total="2"');
});

test('lists may lag behind a change', async () => {
  const client = await signIn();
  // The old lists are copied at this moment, so it must come before the new play. One old answer
  // shows 0 plays, the next one the true 1.
  way.bgg.lag(1);
  await sendPlay(client, {});
  expect(await readPlays(client)).toContain('total="0"');
  expect(await readPlays(client)).toContain('total="1"');
});

test('edits of deleted plays are refused with a message', async () => {
  const client = await signIn();
  const { playid } = JSON.parse((await sendPlay(client, {})).body);
  await sendPlay(client, { action: 'delete', playid });
  const answer = await sendPlay(client, { playid });
  // Only the presence of a message is checked, not its wording.
  expect([answer.status, JSON.parse(answer.body).error]).toEqual([200, expect.any(String)]);
});
