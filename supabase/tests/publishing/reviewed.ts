import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // A predicate of row rules, which runs under the caller's own.
    "private.is_my_post_or_none": "user",
  },
} satisfies Reviewed;
