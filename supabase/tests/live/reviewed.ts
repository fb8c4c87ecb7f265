import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Sums of the tips, which anyone reads.
    "public.tip_total_quon": "visitor",
    "public.host_share_total_quon": "visitor",
  },
  readableTables: {
    // A broadcast is public, with what is said in it. The channel's name admits nobody without a token.
    live_rooms: "visitor",
    live_comments: "visitor",
    live_comments_with_user: "visitor",
    // Only what the room's banner shows: not the tipper's id.
    livestream_tips: "visitor",
  },
} satisfies Reviewed;
