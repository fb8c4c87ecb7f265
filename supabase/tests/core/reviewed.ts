import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Predicates of row rules, which tell only about the caller.
    "private.administers_enterprise": "user",
    "private.administers_module": "user",
    "private.has_live_session": "visitor",
    "private.require_live_session": "visitor",
    "private.my_past_ends": "user",
    "private.my_session_id": "user",
    // Compares a digest; the REST interface does not serve its schema.
    "private.is_platform_name": "user",
    "private.is_vouched_translation": "user",
    // Look at nothing but their arguments.
    "private.module_of_setting": "user",
    "private.changed_since": "user",
    "private.is_row": "user",
    // Run under the caller's own row rules.
    "public.delete_row": "user",
    "public.is_platform_admin": "user",
    // Look up texts, and people whom the caller has met or who appear in public.
    "public.find_translations": "visitor",
    "public.people_by_id": "visitor",
    "public.phone": "user",
    "public.save_edits": "user",
    "public.starting_translations": "visitor",
    // Of a row that the caller reads.
    "public.held_until": "user",
    // Ends a session by its id, which only its user knows.
    "public.sign_out_sessions": "visitor",
    // Tells the caller about a deed of their own.
    "public.settle_deed": "user",
  },
  readableTables: {
    // Settings and texts, which belong to nobody.
    admin_config: "visitor",
    runtime_translations: "visitor",
    ui_translations: "visitor",
    // Joined to rows that the reader sees anyway; the REST interface does not serve its schema.
    "private.people": "user",
    "private.seen_people": "visitor",
  },
  ownerRightsViews: ["private.people", "private.seen_people"],
} satisfies Reviewed;
