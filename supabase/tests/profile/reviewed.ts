import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // A predicate of row rules, which tells only about the caller.
    "private.is_in_audience": "user",
  },
} satisfies Reviewed;
