const STATUS_OF_CODE: Record<string, number> = {
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  CONFLICT: 409,
  RATE_LIMITED: 429,
  INTERNAL_ERROR: 500,
  UPSTREAM_ERROR: 502,
  NOT_CONFIGURED: 503,
};

/**
 * Thrown by a handler to answer `{ error: { code, message, details } }`. A code without a status of its
 * own ("VALIDATION_ERROR", "AGREEMENT_REQUIRED", …) is sent with 400. The caller reads the message.
 */
export class Refusal extends Error {
  readonly code: string;
  readonly details: unknown;

  constructor(code: string, message: string, details?: unknown) {
    super(message);
    this.code = code;
    this.details = details;
  }

  toResponse() {
    const { code, message, details } = this;
    return Response.json({ error: { code, message, details } }, { status: STATUS_OF_CODE[code] ?? 400 });
  }
}
