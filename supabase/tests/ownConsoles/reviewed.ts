import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Both begin by refusing anyone but the platform's owner.
    "public.list_feedback_alerts": "user",
    "public.set_alert_status": "user",
    // For a row rule of the bucket: says only whether a path is kept.
    "private.is_founding_document": "user",
  },
  readableTables: {
    // An organisation's name and owner are no secret; who its members are is.
    organizations: "user",
  },
} satisfies Reviewed;
