/*
 * Turns whatever goes wrong with a request into one kind of refusal that carries an HTTP status,
 * and that refusal into a JSON response. Parsing and planning code throws `RestError` itself,
 * often through the two helpers. Errors from the database go through `toRestError`, which derives
 * the status from the SQLSTATE.
 */
import postgres from "postgres";

/** A refusal in the form that the client hands on as `error`. */
export class RestError extends Error {
  readonly status: number;
  readonly code: string;
  readonly details: string | null;
  readonly hint: string | null;

  constructor(status: number, code: string, message: string, more: { details?: string; hint?: string } = {}) {
    super(message);
    this.status = status;
    this.code = code;
    this.details = more.details ?? null;
    this.hint = more.hint ?? null;
  }

  toResponse() {
    const { code, details, hint, message, status } = this;
    return Response.json({ code, details, hint, message }, { status });
  }
}

export const malformed = (message: string) => new RestError(400, "PGRST100", message);

export const unsupported = (what: string) =>
  new RestError(400, "PGRST127", `The local backend does not support ${what}`);

/** By SQLSTATE or by its two-character class. Whatever is not listed is the request's fault. */
const statusByState: Record<string, number> = {
  "23503": 409,
  "23505": 409,
  "25006": 405,
  "42883": 404,
  "42P01": 404,
  "42P17": 500,
  "53400": 500,
  P0001: 400,
  "08": 503,
  "53": 503,
  "0L": 403,
  "0P": 403,
  "28": 403,
  ...Object.fromEntries("09 25 2D 38 39 3B 40 54 55 57 58 F0 HV P0 XX".split(" ").map((kind) => [kind, 500])),
};

function statusOf(state: string, signedIn: boolean) {
  // 42501 means a missing privilege, so an anonymous caller gets 401 and a signed-in one 403.
  if (state === "42501") return signedIn ? 403 : 401;
  // A function chooses its own status with `raise sqlstate 'PT402'`.
  if (/^PT[45]\d\d$/.test(state)) return Number(state.slice(2));
  // The full state is tried before its class: 53400 gives 500 although class 53 gives 503, and
  // 22P02 matches neither and falls to 400.
  return statusByState[state] ?? statusByState[state.slice(0, 2)] ?? 400;
}

export function toRestError(error: unknown, signedIn: boolean): RestError {
  if (error instanceof RestError) return error;
  if (error instanceof postgres.PostgresError) {
    const { code, message, detail, hint } = error;
    return new RestError(statusOf(code, signedIn), code, message, { details: detail, hint });
  }
  // The client gets a fixed message, and the error itself goes only to the log.
  console.error("A REST request failed:", error);
  return new RestError(500, "PGRST000", "The database could not be asked");
}
