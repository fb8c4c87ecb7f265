import { isAuthRetryableFetchError } from "@supabase/auth-js";
import { FunctionsClient } from "@supabase/functions-js";
import { PostgrestClient } from "@supabase/postgrest-js";
import { deviceStore } from "@/platform/deviceStore";
import type { Database } from "../../../supabase/database.types";
import { delay } from "../async/delay";
import { setServerClock } from "../async/serverClock";
import { settings } from "../settings";
import { SignInClient } from "./signInClient";
import { sessionIdOf } from "./tokenClaims";

type Tables = Database["public"]["Tables"];

export type TableName = keyof Tables;
export type Row<Table extends TableName> = Tables[Table]["Row"];
export type NewRow<Table extends TableName> = Tables[Table]["Insert"];

const { backendUrl, publicApiKey } = settings;

export const serviceUrl = (service: string) => `${backendUrl}/${service}/v1`;

/** Signing in or out must not wait for a reply that never comes. */
const AUTH_TIMEOUT_MS = 20_000;

const SESSION_KEY = `sb-${new URL(backendUrl).hostname.split(".")[0]}-auth-token`;

const auth = new SignInClient({
  url: serviceUrl("auth"),
  headers: { apikey: publicApiKey, Authorization: `Bearer ${publicApiKey}` },
  storage: { getItem: deviceStore.get, setItem: deviceStore.set, removeItem: deviceStore.remove },
  storageKey: SESSION_KEY,
  fetch: (input, init) => fetch(input, { signal: AbortSignal.timeout(AUTH_TIMEOUT_MS), ...init }),
  persistSession: true,
  autoRefreshToken: true,
  // Any link could carry tokens. The pages that mails lead to take them: accounts/verification/linkSession.ts.
  detectSessionInUrl: false,
});

/**
 * The signed-in user's token. It fails while their session cannot be renewed: as a visitor they would read that they
 * have nothing.
 */
export async function sessionToken(): Promise<string | undefined> {
  const { data, error } = await auth.getSession();
  if (isAuthRetryableFetchError(error)) throw error;
  return data.session?.access_token;
}

/** The signed-in user's token, or else a visitor's. */
export const accessToken = async () => (await sessionToken()) ?? publicApiKey;

async function checkSession() {
  try {
    if (!(await auth.getSession()).data.session) return;
    const { error } = await auth.getUser();
    // By this device's clock, the token still holds.
    if (error?.code === "bad_jwt") await auth.refreshSession();
  } catch (error) {
    console.warn("[core/backend] the session could not be checked:", error);
  }
}

let checking: Promise<void> | undefined;

/**
 * Sends a request with the signed-in user's token, or else a visitor's. After a refusal the sign-in service knows whether
 * the token has run out unnoticed, as on a clock that is slow: then it is renewed, and the request repeated. Or the session
 * has ended, whose token outlives it: then the client signs this device out. Whoever was refused waits for that, so that
 * they keep what the user wanted to send.
 */
export async function sendAsCaller(
  send: (token: string) => Promise<Response>,
  isRefusal = ({ status }: Response) => status === 401,
): Promise<Response> {
  const token = await accessToken();
  const reply = await send(token);
  if (!isRefusal(reply)) return reply;
  checking ??= checkSession().finally(() => {
    checking = undefined;
  });
  await checking;
  const renewed = auth.storedSession?.access_token ?? token;
  const isSameSession = sessionIdOf({ access_token: renewed }) === sessionIdOf({ access_token: token });
  return renewed !== token && isSameSession ? send(renewed) : reply;
}

// A last write from a closing tab, such as hanging up, is cancelled with the page unless it is kept alive.
let leaving = false;
globalThis.addEventListener?.("pagehide", () => (leaving = true));
globalThis.addEventListener?.("pageshow", () => (leaving = false));

/** So long a read may take until its reply begins, with the second attempt. Then the screen offers to try again. */
const READ_TIMEOUT_MS = 10_000;
const SECOND_ATTEMPT_MS = 500;

/** And so long whatever else is asked of the tables and procedures. The database gives up on a statement long before. */
const ROWS_TIMEOUT_MS = 30_000;

/** Hands on a signal that also ends the work when its time is over. */
async function within<Result>(
  ms: number,
  outer: AbortSignal | null | undefined,
  work: (signal: AbortSignal) => Promise<Result>,
): Promise<Result> {
  const patience = new AbortController();
  const timer = setTimeout(() => patience.abort(), ms);
  const stop = () => patience.abort(outer?.reason);
  outer?.addEventListener("abort", stop, { once: true });
  if (outer?.aborted) stop();
  try {
    return await work(patience.signal);
  } finally {
    clearTimeout(timer);
  }
}

/** The one rule for every read: it is tried twice, and never leaves its screen waiting for long. */
const fetchRead = (input: RequestInfo | URL, init: RequestInit) =>
  within(READ_TIMEOUT_MS, init.signal, async (signal) => {
    const attempt = () => fetch(input, { ...init, signal });
    const reply = await attempt().catch((error) => {
      if (signal.aborted) throw error;
      return null;
    });
    if (reply && reply.status !== 503) return reply;
    await delay(SECOND_ATTEMPT_MS);
    return attempt();
  });

const createFetch =
  (isRefusal?: (reply: Response) => boolean): typeof fetch =>
  (input, init) => {
    const headers = new Headers(init?.headers);
    headers.set("apikey", publicApiKey);
    const isRead = init?.method === "GET" || init?.method === "HEAD";
    const send = () => (isRead ? fetchRead : fetch)(input, { keepalive: leaving, ...init, headers });
    if (headers.has("Authorization")) return send();
    return sendAsCaller((token) => {
      headers.set("Authorization", `Bearer ${token}`);
      return send();
    }, isRefusal);
  };

export const fetchAsCaller = createFetch();

/** The row rules of files give no reason: to an ended session, a file is not there, or may not be stored. */
export const fetchFile = createFetch(({ ok }) => !ok);

/** Browsers keep no rows, so a reply with some has just been dated. */
const fetchRows: typeof fetch = async (input, init) => {
  const reply = await within(ROWS_TIMEOUT_MS, init?.signal, (signal) =>
    fetchAsCaller(input, { ...init, signal }),
  );
  // A gateway may hide it. Then only new sessions tell the time.
  setServerClock(Date.parse(reply.headers.get("date") ?? ""));
  return reply;
};

/**
 * Tables, procedures, sign-in and server functions. It is put together from the parts of `supabase-js`
 * because `createClient` would bring 30 kB into the first load that only later screens use: those parts
 * are in `storage.ts` and `../realtime/client.ts`.
 */
export const supabase = Object.assign(
  new PostgrestClient<Database>(serviceUrl("rest"), {
    schema: "public",
    fetch: fetchRows,
    // It would try four times, over seven seconds and more.
    retry: false,
  }),
  { auth, functions: new FunctionsClient(serviceUrl("functions"), { customFetch: fetchAsCaller }) },
);
