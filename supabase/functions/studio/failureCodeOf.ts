import { refusalOf } from "../_shared/Refusal.ts";

/** What a project's row says of the failure that ended it. The client finds the words by this code. */
export function failureCodeOf(error: unknown): string {
  const refusal = refusalOf(error);
  if (!refusal) console.error("[studio] a project failed:", error);
  return refusal?.code ?? "INTERNAL_ERROR";
}
