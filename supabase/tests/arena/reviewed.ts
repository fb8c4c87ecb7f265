import type { Reviewed } from "../platform/openings.ts";

export default {
  readableTables: {
    // What a user publishes.
    ai_avatars: "user",
  },
} satisfies Reviewed;
