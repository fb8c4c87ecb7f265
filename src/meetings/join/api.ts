import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";

const resolved = z.object({ session_id: z.string() });

export const resolveByNumber = (pair: { meeting_number: string; meeting_password: string }) =>
  unwrap(callApi("activity-session-resolve-by-number", pair, { schema: resolved, allowAnonymous: true }));
