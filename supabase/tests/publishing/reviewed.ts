import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Tells a post's author where else it stands, and anyone else nothing.
    "public.outside_platforms": "user",
  },
} satisfies Reviewed;
