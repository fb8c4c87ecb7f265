import * as z from "zod/mini";
import { optionalText } from "@/platform/text/optionalText";

const failureSchema = z.object({
  name: optionalText,
  code: optionalText,
  message: optionalText,
  details: optionalText,
  statusCode: optionalText,
});

/** The code of an insert whose row is there already. */
export const UNIQUE_VIOLATION = "23505";

/** The states of SQL's plain `raise`, of `raise insufficient_privilege` and of one that is answered with a 401. */
const REFUSING_STATES = ["P0001", "42501", "PT401"];

/** The sign-in and storage clients' errors for a request without a reply. */
const UNANSWERED = ["AuthRetryableFetchError", "StorageUnknownError"];

/** The REST service lost the database, or could not reach it: the request may have been carried out all the same. */
const LOST_DATABASE = /^(08[\dA-Z]{3}|57P\d\d|PGRST00[0-3])$/;

/** What `fetch` rejects with in Chromium, Safari, Firefox and Node, and `import` in the first three. */
const FETCH_FAILED =
  /Failed to fetch|Load failed|NetworkError|fetch failed|dynamically imported module|Importing a module script failed/;

/** Whatever was thrown or answered as an error, by any of the backend's services, as a code and a message. */
export function readFailure(error: unknown): { code: string | undefined; message: string; details?: string } {
  const failure = failureSchema.safeParse(error).data ?? {};
  const { name = "", code, message = "", details, statusCode } = failure;
  // The table client leaves the code empty when there was no reply. Only a gateway in the backend's place answers without.
  const isGateways = failure.message !== undefined && !(name || code || statusCode);
  if (
    code === "" ||
    isGateways ||
    LOST_DATABASE.test(code ?? "") ||
    UNANSWERED.includes(name) ||
    (name === "TypeError" && FETCH_FAILED.test(message))
  ) {
    return { code: "NETWORK_ERROR", message };
  }
  if (statusCode === "413") return { code: "FILE_TOO_LARGE", message };
  if (statusCode === "415") return { code: "FILE_TYPE_REFUSED", message };
  // The storage service passes on a refusal by SQL as its message alone.
  if (!code && message.includes("violates row-level security")) return { code: "42501", message };
  const refusedBySql = code
    ? REFUSING_STATES.includes(code) && /^\w+$/.test(message)
    : statusCode && /^\w+_\w+$/.test(message);
  return { code: refusedBySql ? message : code, message, details };
}

/** The code to act on: a refusal's own ("wallet_frozen"), or "NETWORK_ERROR" for a lost connection. */
export const failureCode = (error: unknown) => readFailure(error).code;

/** A state of PostgreSQL or of its REST service, other than a `raise`. */
export const isDatabaseFault = (code: string) => /^(\d[\dA-Z]{4}|XX\d{3}|PGRST\d+)$/.test(code);
