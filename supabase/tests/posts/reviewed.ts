import type { Reviewed } from "../platform/openings.ts";

export default {
  readableTables: {
    // What a user publishes.
    posts: "visitor",
  },
} satisfies Reviewed;
