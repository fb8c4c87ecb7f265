import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Counts the caller's own votes.
    "public.free_votes_used_today": "user",
    // Gives a count, and nothing of any voter.
    "public.lucky_tickets_sold": "visitor",
    // Refuses anyone but a contest administrator.
    "public.run_lucky_draw": "user",
    // Stores one spin of the caller's, within the season's cap.
    "public.spin_wheel": "user",
  },
  readableTables: {
    // The season, its contests and contestants and the draw's winners are published.
    arena_config: "visitor",
    contests: "visitor",
    contestants: "visitor",
    lucky_draw_results: "visitor",
    // The personas that anyone signed in may talk to.
    ai_avatars: "user",
  },
} satisfies Reviewed;
