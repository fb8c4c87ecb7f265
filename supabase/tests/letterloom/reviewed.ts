import type { Reviewed } from "../platform/openings.ts";

export default {
  readableTables: {
    // The price list.
    email_plans: "user",
    // An organisation's name and owner are no secret; who its members are is.
    organizations: "user",
  },
} satisfies Reviewed;
