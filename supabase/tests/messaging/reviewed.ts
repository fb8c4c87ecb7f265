import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Tells only about the caller's own chats.
    "private.my_closed_chat_ids": "user",
    // Predicates of row rules, which tell only about the caller.
    "private.my_ai_chat_id": "user",
    "private.my_chat_ids": "user",
    "private.my_group_ids": "user",
    "private.my_opened_message_ids": "user",
    "private.owns_chat": "user",
    // Burns a message of the caller's chats for the caller alone.
    "public.open_burn_message": "user",
    // Tells the members of a group under which name others were there with them.
    "public.group_leavers": "user",
    // Read under the row rules.
    "public.chat_people": "user",
    "public.latest_outside_messages": "user",
    "public.read_chat_messages": "user",
    "public.shown_title": "user",
    // Looks only at the row that it is given.
    "private.message_preview": "user",
    "private.has_burn_mark": "user",
  },
  // The caller's own rows.
  ownerRightsViews: ["my_memberships"],
} satisfies Reviewed;
