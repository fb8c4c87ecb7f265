import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // A predicate of a row rule, which tells only about the caller.
    "private.my_seated_session_ids": "user",
    // Computed columns: numbers alone, of a session or question that the caller can name.
    "public.current_audience": "visitor",
    "public.question_count": "user",
    // A session's id cannot be guessed, and admits whoever holds it.
    "public.activity_session": "user",
    // The same, without the number, the password and the knowledge base.
    "public.activity_session_for_guest": "visitor",
    // The caller's own, once nobody has been in them for hours.
    "public.end_forgotten_sessions": "user",
    // Only a seat's holder knows its key.
    "public.renew_activity_seat": "visitor",
    "public.leave_activity_seat": "visitor",
  },
} satisfies Reviewed;
