import { failureCode } from "./failureCode";

interface Failure {
  message: string;
  code?: string;
  details?: unknown;
}

/** What every backend call answers with: tables, procedures, storage and `callApi` alike. */
type Outcome<T> = { data: T; error: null } | { data: unknown; error: Failure };

export class BackendError extends Error {
  readonly code: string | undefined;
  readonly details: unknown;

  constructor(failure: Failure) {
    super(failure.message);
    this.name = "BackendError";
    this.code = failureCode(failure);
    this.details = failure.details;
  }
}

/** What the client itself turns down. It is explained by its code, like a refusal of the backend's. */
export const refusal = (code: string, message = code) => new BackendError({ code, message });

/** The data of a call, or a thrown `BackendError`: the form that TanStack Query expects. */
export async function unwrap<Result extends Outcome<unknown>>(
  call: PromiseLike<Result>,
): Promise<Extract<Result, { error: null }>["data"]> {
  const { data, error } = await call;
  if (error) throw new BackendError(error);
  return data;
}

/**
 * A write that row rules or its filter turn away reports no error: it just matches nothing. This makes
 * that a failure with the code "NO_ROWS". End the write with `.select(…)`, so that it returns its rows.
 */
export async function requireRows<T>(
  write: PromiseLike<{ data: T[] | null; error: Failure | null }>,
): Promise<{ data: [T, ...T[]]; error: null } | { data: null; error: Failure }> {
  const { data, error } = await write;
  if (error) return { data: null, error };
  const [first, ...others] = data ?? [];
  if (first === undefined) return { data: null, error: { code: "NO_ROWS", message: "Nothing was changed" } };
  return { data: [first, ...others], error: null };
}
