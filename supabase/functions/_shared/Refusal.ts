import postgres from "postgres";

const STATUS_OF_CODE: Record<string, number> = {
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  CONFLICT: 409,
  RATE_LIMITED: 429,
  BUDGET_EXHAUSTED: 429,
  INTERNAL_ERROR: 500,
  UPSTREAM_ERROR: 502,
  NOT_CONFIGURED: 503,
};

/** "wallet_frozen" gives "Wallet frozen". */
const spelledOut = (code: string) => code.charAt(0).toUpperCase() + code.slice(1).replaceAll("_", " ");

/**
 * Thrown by a handler to turn a call down. The client finds the reader's words by the code; the message
 * is for a caller that has none.
 */
export class Refusal extends Error {
  readonly code: string;
  readonly details: unknown;

  constructor(code: string, message = spelledOut(code), details?: unknown) {
    super(message);
    this.code = code;
    this.details = details;
  }

  /** A code without a status of its own ("VALIDATION_ERROR", "wallet_frozen", …) is sent with 400. */
  get status() {
    return STATUS_OF_CODE[this.code.toUpperCase()] ?? 400;
  }

  toResponse() {
    const { code, message, details, status } = this;
    return Response.json({ error: { code, message, details } }, { status });
  }
}

/** The states of a plain `raise` and of `raise insufficient_privilege`. */
const REFUSING_STATES = ["P0001", "42501"];

/** The refusal that an error stands for: a thrown one, or SQL's `raise 'some_code'`. Null for a fault. */
export function refusalOf(error: unknown): Refusal | null {
  if (error instanceof Refusal) return error;
  if (!(error instanceof postgres.PostgresError) || !REFUSING_STATES.includes(error.code)) return null;
  return /^\w+$/.test(error.message) ? new Refusal(error.message, undefined, error.detail) : null;
}

/** How a server function answers a refusal: with a response, or with a value that is sent as JSON with 200. */
export type RefusalForm = (refusal: Refusal) => object;

/** The form of the functions whose success is `{ ok: true }`. */
export const okFalse: RefusalForm = ({ code, message, details }) => ({
  ok: false,
  error: code,
  message,
  details,
});
