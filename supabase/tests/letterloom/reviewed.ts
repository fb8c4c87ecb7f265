/*
 * Names one table, email_plans, as readable by the role "user".
 */
import type { Reviewed } from "../platform/openings.ts";

export default {
  readableTables: {
    // The price list.
    email_plans: "user",
  },
} satisfies Reviewed;
