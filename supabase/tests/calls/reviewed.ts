import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Runs under the caller's own row rules.
    "private.is_in_call": "user",
    // Answers only yes or no, as a busy tone does.
    "public.is_callee_busy": "user",
  },
} satisfies Reviewed;
