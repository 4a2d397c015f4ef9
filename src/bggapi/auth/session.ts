import { BggAuth } from '#/bggapi/auth/client';
import { guard } from '#/bggapi/bgg_failure';
import type { BGGHttp } from '#/bggapi/bgg_http';
import { GeekDoClientApi } from '#/bggapi/geekdo/client';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import type { HttpResponse } from '#/platform/http_client';

const isAccepted = ({ status }: HttpResponse) => [200, 202, 204].includes(status);

/** The error if BGG does not sign this user in. */
export const login = (http: BGGHttp, user: BGGUserData | null): Promise<EitherRef<true>> =>
  performWithLogin(http, user, async (_, { setCookies }) => {
    // Somebody between us and BGG may answer in its place.
    if (setCookies.length === 0) return EitherRef.error({ kind: 'UNREADABLE' });
    // BGG may accept the request and still sign nobody in; only users get this cookie.
    const isSignedIn = setCookies.some(cookie => cookie.includes('bggpassword'));
    return isSignedIn ? EitherRef.item(true) : EitherRef.error({ kind: 'NO_LOGIN' });
  });

/** Signs in and does one thing in the user's name. */
export const performWithLogin = <T>(
  http: BGGHttp,
  user: BGGUserData | null,
  action: (site: BggAuth, signIn: HttpResponse) => Promise<EitherRef<T>>,
): Promise<EitherRef<T>> =>
  guard(async () => {
    if (!user) return EitherRef.error({ kind: 'NO_LOGIN' });
    const site = new BggAuth(http);
    const signIn = await site.login(user);
    if (!isAccepted(signIn)) return EitherRef.error({ kind: 'NO_LOGIN' });
    return action(site, signIn);
  });

/** The same for the endpoints that want the session as a token. */
export const performWithToken = <T>(
  http: BGGHttp,
  user: BGGUserData | null,
  action: (client: GeekDoClientApi, token: string) => Promise<EitherRef<T>>,
): Promise<EitherRef<T>> =>
  performWithLogin(http, user, async (_, signIn) => {
    const token = readSessionId(signIn);
    if (token === null) return EitherRef.error({ kind: 'NO_LOGIN' });
    return action(new GeekDoClientApi(http), token);
  });

/** A redirect on the way may have begun a session, too, in which nobody is signed in. */
function readSessionId({ setCookies }: HttpResponse): string | null {
  const ids = setCookies.flatMap(cookie => /^SessionID=([^;]+)/.exec(cookie)?.[1] ?? []);
  return ids.at(-1) ?? null;
}
