import type { Reviewed } from "../platform/openings.ts";

export default {
  readableTables: {
    // Settings, which belong to nobody.
    app_config: "visitor",
    intent_registry: "user",
    // What a user publishes.
    my_ai_avatars: "visitor",
  },
} satisfies Reviewed;
