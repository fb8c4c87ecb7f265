import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Runs under the caller's own row rules.
    "public.compute_natural_vip_level": "user",
  },
} satisfies Reviewed;
