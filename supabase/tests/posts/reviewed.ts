import type { Reviewed } from "../platform/openings.ts";

export default {
  readableTables: {
    // What a user publishes, and what is said about it.
    posts: "visitor",
    post_comments: "visitor",
  },
  clientFunctions: {
    // The writer of a row that the reader sees.
    "public.display_name": "visitor",
    "public.avatar_url": "visitor",
    // A shared link is opened, and passed on, without an account.
    "public.increment_post_view": "visitor",
    "public.increment_post_views": "visitor",
    "public.increment_post_share": "visitor",
  },
} satisfies Reviewed;
