import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Runs under the caller's own row rules.
    "private.is_in_call": "user",
    // Looks only at the row that it is given.
    "private.has_rung_out": "user",
    // Answers only yes or no, as a busy tone does, and to nobody for long.
    "public.is_callee_busy": "user",
    // Notes only that the caller is in a call of their own.
    "public.show_in_call": "user",
    // Tells a translated call's parties in which language and voice each other speaks.
    "public.call_speakers": "user",
  },
} satisfies Reviewed;
