import { BggAuth, isPage } from '#/bggapi/auth/client';
import { guard } from '#/bggapi/bgg_failure';
import type { BGGHttp } from '#/bggapi/bgg_http';
import { GeekDoClientApi } from '#/bggapi/geekdo/client';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';

/**
 * Clients for a signed-in user: the forms of BGG's site, and the JSON API, which takes the session as a
 * token.
 */
type SignedIn = Readonly<{ site: BggAuth; api: GeekDoClientApi; token: string }>;

type SignIn = Readonly<{ user: BGGUserData; result: Promise<EitherRef<SignedIn>> }> & {
  isRefused: boolean;
  validUntil: number;
};

/** How long a failed sign-in is taken for the answer to the next ones, too, in milliseconds. */
const keptFailures: Readonly<Partial<Record<ErrorRef['kind'], number>>> = {
  NO_LOGIN: Number.POSITIVE_INFINITY,
  TOO_MANY_REQUESTS: 5 * 60_000,
};

/**
 * One session for all requests in a user's name, until BGG ends it or another user signs in: BGG locks out
 * users who sign in too often.
 */
export class BggSession {
  readonly #connect: () => BGGHttp;
  #latest: SignIn | null = null;

  /** Each connection has cookies of its own. */
  constructor(connect: () => BGGHttp) {
    this.#connect = connect;
  }

  /** Asks BGG in any case: the user may have another password there by now. */
  signIn = (user: BGGUserData): Promise<EitherRef<SignedIn>> => this.#signIn(user).result;

  /** Asks BGG only when there is no session yet, or when it refused this name and password. */
  keepSignedIn = (user: BGGUserData): Promise<EitherRef<SignedIn>> => {
    const kept = this.#find(user);
    return kept && !kept.isRefused ? kept.result : this.signIn(user);
  };

  /** Whether BGG did not accept this name and password. Until the next `signIn` it is not asked again. */
  hasRefused = (user: BGGUserData): boolean => this.#find(user)?.isRefused ?? false;

  async perform<T>(
    user: BGGUserData | null,
    action: (session: SignedIn) => Promise<EitherRef<T>>,
  ): Promise<EitherRef<T>> {
    if (!user) return EitherRef.error({ kind: 'NO_LOGIN' });
    const kept = this.#find(user);
    const session = await (kept ?? this.#signIn(user)).result;
    if (EitherRef.hasErrors(session)) return session;
    const answer = await guard(() => action(session.item), { asUser: true });
    if (!kept || !(await hasEnded(session.item, answer.error))) return answer;
    kept.validUntil = 0;
    return this.perform(user, action);
  }

  #find({ username, password }: BGGUserData): SignIn | null {
    const latest = this.#latest;
    const isSame = latest?.user.username === username && latest.user.password === password;
    return isSame && Date.now() < latest.validUntil ? latest : null;
  }

  #signIn(user: BGGUserData): SignIn {
    const result = guard(() => signIn(this.#connect(), user));
    const latest = { user, result, isRefused: false, validUntil: Number.POSITIVE_INFINITY };
    void result.then(({ error }) => {
      latest.isRefused = error?.kind === 'NO_LOGIN';
      if (error) latest.validUntil = Date.now() + (keptFailures[error.kind] ?? 0);
    });
    this.#latest = latest;
    return latest;
  }
}

async function signIn(http: BGGHttp, user: BGGUserData): Promise<EitherRef<SignedIn>> {
  const site = new BggAuth(http);
  const { status, setCookies, body } = await site.login(user);
  const isAccepted = status < 300 && setCookies.length > 0;
  const isRefused = status >= 400 && !isPage(body);
  if (!isAccepted && !isRefused) return EitherRef.error({ kind: 'NO_ANSWER' });
  // BGG may accept the request and still sign nobody in; only users get this cookie.
  const isSignedIn = setCookies.some(cookie => cookie.startsWith('bggpassword='));
  if (!isSignedIn) return EitherRef.error({ kind: 'NO_LOGIN' });
  // A redirect on the way may have begun a session, too, in which nobody is signed in.
  const token = setCookies.flatMap(cookie => /^SessionID=([^;]+)/.exec(cookie)?.[1] ?? []).at(-1);
  return EitherRef.item({ site, api: new GeekDoClientApi(http), token: token ?? '' });
}

/** The forms say so in words, like all that they refuse. So BGG is asked who is signed in. */
async function hasEnded({ api, token }: SignedIn, error: ErrorRef | null): Promise<boolean> {
  if (error?.kind !== 'REFUSED') return error?.kind === 'NO_LOGIN';
  return EitherRef.hasErrors(await guard(() => api.getProfile(token)));
}
