import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // A predicate of row rules, which tells only about the caller.
    "private.is_in_audience": "user",
    // Checks that the sender is the caller, and writes only to the feedback centre.
    "public.send_feedback_message": "user",
  },
  readableTables: {
    // Written for its audience.
    platform_announcements: "user",
  },
} satisfies Reviewed;
