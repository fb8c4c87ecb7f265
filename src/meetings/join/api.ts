import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";

export const resolveByNumber = (pair: { meeting_number: string; meeting_password: string }) =>
  unwrap(callApi("activity-session-resolve-by-number", pair, { allowAnonymous: true }));
