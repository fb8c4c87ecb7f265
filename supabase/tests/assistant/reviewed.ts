import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Changes nothing but the caller's own voice.
    "public.forget_my_voice": "user",
  },
  readableTables: {
    // Settings, which belong to nobody.
    app_config: "visitor",
    intent_registry: "user",
    // Only those of pageant contestants.
    my_ai_avatars: "visitor",
  },
} satisfies Reviewed;
