import { AuthRetryableFetchError, GoTrueClient, type Session } from "@supabase/auth-js";
import { onNetworkChange } from "@/platform/network";

type Fetch = typeof fetch;
type Options = ConstructorParameters<typeof GoTrueClient>[0] & { fetch: Fetch };

/** Screens wait for a renewal before they read, and have no more patience than this for a read. */
const ATTEMPT_MS = 10_000;
const REPEAT_MS = 5000;
/** After this time, the library makes no further attempt of its own. */
const GIVE_UP_MS = 30_000;

const isRenewal = (input: RequestInfo | URL) => String(input).includes("grant_type=refresh_token");

const sessionIsGone = () =>
  Response.json({ code: "session_not_found", message: "Signed out on this device" }, { status: 400 });

/**
 * Repeats a renewal until it is answered: every few seconds, and whenever someone calls `tryAgain`. `giveUp` answers it
 * when its session is no longer wanted.
 */
function createRenewal(send: Fetch, onGivenUp: () => void) {
  /** Those who are told of each attempt that fails. */
  const waiting = new Set<() => void>();
  let tryAgain = () => {};
  let giveUp = () => {};

  async function attempt(input: RequestInfo | URL, init?: RequestInit) {
    const reply = await send(input, { ...init, signal: AbortSignal.timeout(ATTEMPT_MS) });
    // The library would take "too many requests" for the end of the session.
    const isPassing = reply.status >= 500 || reply.status === 429;
    if (isPassing) throw new Error(`The sign-in service answered ${reply.status}`);
    return reply;
  }

  const renew: Fetch = async (input, init) => {
    const startedAt = Date.now();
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
    }
  };

  return {
    waiting,
    tryAgain: () => tryAgain(),
    giveUp: () => giveUp(),
    fetch: (input: RequestInfo | URL, init?: RequestInit) => (isRenewal(input) ? renew : send)(input, init),
  };
}

/**
 * Every request waits for a session that has run out to be renewed. Without a network, the library would keep them
 * waiting for half a minute, and then refuse them for another minute, though the network may be back. Here they fail with
 * the attempt that they wait for, and each further request makes another, as does the network's return.
 */
export class SignInClient extends GoTrueClient {
  readonly #renewal: ReturnType<typeof createRenewal>;
  #last: Session | null = null;

  constructor({ fetch, ...options }: Options) {
    const renewal = createRenewal(fetch, () => this.#forgetFailure());
    super({ ...options, fetch: renewal.fetch });
    this.#renewal = renewal;
    if (globalThis.window) onNetworkChange((online) => void (online && this.getSession()));
  }

  #forgetFailure() {
    this.lastRefreshFailure = null;
  }

  /** Once the stored session has been removed, nobody waits for its renewal. */
  override async signOut(options?: Parameters<GoTrueClient["signOut"]>[0]) {
    if (!(await this.storage.getItem(this.storageKey))) this.#renewal.giveUp();
    return super.signOut(options);
  }

  override getSession(): ReturnType<GoTrueClient["getSession"]> {
    const answer = super.getSession();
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
}
