import * as z from "zod/mini";
import { optionalText } from "@/platform/text/optionalText";

export interface ApiError {
  code: string;
  message: string;
  details?: unknown;
}

export type ApiFailure = { data: null; meta: unknown; error: ApiError };
export type ApiResult<T = unknown> = { data: T; meta: unknown; error: null } | ApiFailure;

const UNKNOWN_ERROR = "Unknown error";

const STATUS_CODES: Record<number, string> = {
  400: "VALIDATION_ERROR",
  401: "UNAUTHORIZED",
  403: "FORBIDDEN",
  404: "NOT_FOUND",
  409: "CONFLICT",
  422: "VALIDATION_ERROR",
  423: "FORBIDDEN",
  429: "RATE_LIMITED",
};

const serverError = z.object({
  code: z.catch(z.string(), "INTERNAL_ERROR"),
  message: z.catch(z.string(), UNKNOWN_ERROR),
  details: z.optional(z.unknown()),
});

/** How the functions that answer `{ ok: true }` refuse. */
const okFalse = z.object({
  ok: z.literal(false),
  error: z.catch(z.string(), "REFUSED"),
  message: optionalText,
});

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null;
}

function statusToErrorCode(status: number | undefined): string {
  return status ? (STATUS_CODES[status] ?? "INTERNAL_ERROR") : "NETWORK_ERROR";
}

export function failure(error: ApiError, meta: unknown = null): ApiFailure {
  return { data: null, meta, error };
}

export function failureFromException(exception: unknown): ApiFailure {
  const message = exception instanceof Error ? exception.message : UNKNOWN_ERROR;
  return failure({ code: "NETWORK_ERROR", message, details: exception });
}

/** Reads a 2xx reply: the envelope `{ data, meta, error }`, a refusal with `ok` false, or the bare payload. */
export function resultFromPayload(payload: unknown): ApiResult {
  if (!isRecord(payload)) return { data: payload, meta: null, error: null };
  const meta = payload.meta ?? null;
  const refusal = okFalse.safeParse(payload).data;
  if (refusal && !isRecord(payload.error)) {
    return failure(
      { code: refusal.error, message: refusal.message ?? refusal.error, details: payload.details ?? payload },
      meta,
    );
  }
  if (payload.error) {
    const error = serverError.safeParse(payload.error).data;
    return failure(error ?? { code: "INTERNAL_ERROR", message: UNKNOWN_ERROR }, meta);
  }
  const enveloped = "data" in payload || "meta" in payload;
  return { data: enveloped ? (payload.data ?? null) : payload, meta, error: null };
}

async function readBody(reply: Response | undefined): Promise<unknown> {
  const text = await reply?.text().catch(() => null);
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Reads the refusal of a server function; `reply` is missing when the request got none. */
export async function failureFromReply(
  name: string,
  reply: Response | undefined,
  transportError?: unknown,
): Promise<ApiFailure> {
  const body = await readBody(reply);
  console.error("[core/backend] a server function failed:", name, reply?.status, body);
  const code = statusToErrorCode(reply?.status);

  if (isRecord(body) && "error" in body) {
    const error = serverError.safeParse(body.error).data;
    if (error) return failure({ ...error, details: error.details ?? body }, body.meta ?? null);
    const ownCode = typeof body.code === "string" ? body.code : code;
    return failure({ code: ownCode, message: String(body.message ?? body.error), details: body });
  }

  // A gateway in the function's place answers with a page of its own, or with nothing. No screen shows that.
  return failure({ code, message: code, details: transportError });
}
