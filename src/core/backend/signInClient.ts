import {
  AuthRetryableFetchError,
  GoTrueClient,
  isAuthRetryableFetchError,
  type Session,
} from "@supabase/auth-js";
import * as z from "zod/mini";
import { onNetworkChange } from "@/platform/network";
import { parseJson } from "@/platform/text/parseJson";
import { setServerClock } from "../async/serverClock";
import { createTabStorage, type TabStorage } from "./tabStorage";
import { claimsOf, sessionIdOf } from "./tokenClaims";

type Fetch = typeof fetch;
type Options = ConstructorParameters<typeof GoTrueClient>[0] & {
  fetch: Fetch;
  storageKey: string;
  storage: Parameters<typeof createTabStorage>[0];
};

/** Screens wait for a renewal before they read, and have no more patience than this for a read. */
const ATTEMPT_MS = 10_000;
const REPEAT_MS = 5000;
/** After this time, the library makes no further attempt of its own. */
const GIVE_UP_MS = 30_000;

const isRenewal = (input: RequestInfo | URL) => String(input).includes("grant_type=refresh_token");

/** Phones and tablets that end at iOS 16 have no `Response.json`. */
const jsonReply = (body: object, status = 200) => new Response(JSON.stringify(body), { status });

const sessionIsGone = () =>
  jsonReply({ code: "session_not_found", message: "Signed out on this device" }, 400);

/** What is answered with a new session, or ends one. */
const changesUser = (input: RequestInfo | URL) => /\/(signup|token|verify|logout)\b/.test(String(input));

/** The result tells whether somebody has signed in since. */
function watchSignIns(stored: () => Session | null): () => boolean {
  const sessionId = () => sessionIdOf(stored() ?? { access_token: "" });
  const before = sessionId();
  return () => sessionId() !== null && sessionId() !== before;
}

/**
 * Whoever asked may have given up waiting, and somebody else signed in. The late reply then neither signs them out, nor
 * opens another account over theirs.
 */
const unlessReplaced =
  (send: Fetch, stored: () => Session | null): Fetch =>
  async (input, init) => {
    const isReplaced = watchSignIns(stored);
    const reply = await send(input, init);
    if (!changesUser(input) || !isReplaced()) return reply;
    return jsonReply({ error_code: "CONFLICT", message: "Somebody has signed in meanwhile" }, 409);
  };

/**
 * Repeats a renewal until it is answered: every few seconds, and whenever someone calls `tryAgain`. `giveUp` answers it
 * when its session is no longer wanted.
 */
function createRenewal(send: Fetch, stored: () => Session | null, onGivenUp: () => void) {
  /** Those who are told of each attempt that fails. */
  const waiting = new Set<() => void>();
  let tryAgain = () => {};
  let giveUp = () => {};

  async function attempt(input: RequestInfo | URL, init?: RequestInit) {
    const reply = await send(input, { ...init, signal: AbortSignal.timeout(ATTEMPT_MS) });
    // Only that ends a session. The library would take "too many requests" or a busy service for its end, too.
    const isAnswer = reply.ok || reply.status === 400;
    if (!isAnswer) throw new Error(`The sign-in service answered ${reply.status}`);
    return reply;
  }

  const renew: Fetch = async (input, init) => {
    const startedAt = Date.now();
    const before = stored()?.refresh_token;
    const givenUp = new Promise<Response>((resolve) => {
      giveUp = () => resolve(sessionIsGone());
    });
    for (;;) {
      try {
        return await Promise.race([attempt(input, init), givenUp]);
      } catch (error) {
        for (const tell of [...waiting]) tell();
        if (Date.now() - startedAt > GIVE_UP_MS) {
          setTimeout(onGivenUp);
          throw error;
        }
      }
      const pause = new Promise<void>((resolve) => {
        tryAgain = resolve;
        setTimeout(resolve, REPEAT_MS);
      });
      const answer = await Promise.race([pause, givenUp]);
      if (answer) return answer;
      // A browser may have stopped this tab meanwhile, for hours. The service ends a session whose old token comes again
      // after others have followed it, so the library gets what another tab has stored.
      const now = stored();
      if (before && now && now.refresh_token !== before) return jsonReply(now);
    }
  };

  return {
    waiting,
    tryAgain: () => tryAgain(),
    giveUp: () => giveUp(),
    fetch: (input: RequestInfo | URL, init?: RequestInit) =>
      (isRenewal(input) ? renew : unlessReplaced(send, stored))(input, init),
  };
}

const bearerSchema = z.object({ access_token: z.string() });

const storedSchema = z.object({ access_token: z.string(), user: z.object({ id: z.string() }) });
const sessionSchema = z.custom<Session>((stored) => storedSchema.safeParse(stored).success);

const issuedAt = (session: z.infer<typeof bearerSchema> | null) => (session && claimsOf(session)?.iat) ?? 0;

/**
 * The service also says by its own clock when a token ends. By a device's, which may be a day off, that could be long ago.
 * Left without it, the library counts from now.
 */
const withoutTheirClock =
  (send: Fetch): Fetch =>
  async (input, init) => {
    const reply = await send(input, init);
    if (!reply.ok || reply.status === 204) return reply;
    const body = await reply.json();
    const issued = issuedAt(bearerSchema.safeParse(body).data ?? null);
    if (issued) setServerClock(issued * 1000);
    return jsonReply({ ...body, expires_at: undefined });
  };

/**
 * Every request waits for a session that has run out to be renewed. Without a network, the library would keep them
 * waiting for half a minute, and then refuse them for another minute, though the network may be back. Here they fail with
 * the attempt that they wait for, and each further request makes another, as does the network's return.
 */
export class SignInClient extends GoTrueClient {
  readonly #renewal: ReturnType<typeof createRenewal>;
  readonly #storage: TabStorage;
  #last: Session | null = null;

  constructor({ fetch, ...options }: Options) {
    const renewal = createRenewal(
      withoutTheirClock(fetch),
      () => this.storedSession,
      () => this.#forgetFailure(),
    );
    const storage = createTabStorage(options.storage);
    super({ ...options, storage, fetch: renewal.fetch });
    this.#renewal = renewal;
    this.#storage = storage;
    // The first to listen, so that whoever else hears of a session finds it.
    this.onAuthStateChange((event, session) => {
      if (event !== "INITIAL_SESSION") this.#note(session);
    });
    if (globalThis.window) onNetworkChange((online) => void (online && this.getSession()));
  }

  /** The session as it was last known, even if it has run out and cannot be renewed. */
  get storedSession() {
    return parseJson(this.#storage.getItem(this.storageKey), sessionSchema);
  }

  /** For what is asked before a sign-in: the result tells whether somebody has signed in since, who then stays. */
  watchSignIns(): () => boolean {
    return watchSignIns(() => this.storedSession);
  }

  /** False where the browser stores nothing: the session then ends with this tab. */
  get isSessionKept(): boolean {
    return this.#storage.isKept();
  }

  /** Ends the session on this device, whatever the service says. */
  forgetSession(): void {
    this.#storage.removeItem(this.storageKey);
  }

  /** News of another tab. After a sleep it may be old, and the refresh token in it spent. */
  #note(session: Session | null) {
    if (session && issuedAt(session) < issuedAt(this.storedSession)) return;
    this.#storage.note(this.storageKey, session && JSON.stringify(session));
  }

  #forgetFailure() {
    this.lastRefreshFailure = null;
  }

  /** Once the stored session has been removed, nobody waits for its renewal. */
  override async signOut(options?: Parameters<GoTrueClient["signOut"]>[0]) {
    if (!this.storedSession) this.#renewal.giveUp();
    return super.signOut(options);
  }

  async #load(): ReturnType<GoTrueClient["getSession"]> {
    const result = await super.getSession();
    const isRefused = result.error && !isAuthRetryableFetchError(result.error);
    // Another tab has renewed it at the same time, and only one of the two results counts.
    return isRefused && this.storedSession ? super.getSession() : result;
  }

  override getSession(): ReturnType<GoTrueClient["getSession"]> {
    const answer = this.#load();
    const { waiting, tryAgain } = this.#renewal;
    tryAgain();
    return new Promise((resolve, reject) => {
      const fail = () => {
        // It is renewed early, and holds until it has really run out.
        const session = this.#last;
        if (session?.expires_at && session.expires_at * 1000 > Date.now())
          resolve({ data: { session }, error: null });
        else resolve({ data: { session: null }, error: new AuthRetryableFetchError("No connection", 0) });
      };
      waiting.add(fail);
      answer
        .then((result) => {
          this.#last = result.data.session;
          resolve(result);
        }, reject)
        .finally(() => waiting.delete(fail));
    });
  }

  /** The library would wait for as long as the session cannot be renewed. */
  override async getUser(jwt?: string): ReturnType<GoTrueClient["getUser"]> {
    if (jwt) return super.getUser(jwt);
    const { data, error } = await this.getSession();
    return error ? { data: { user: null }, error } : super.getUser(data.session?.access_token);
  }
}
