import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Of a vote and of a ticket that the caller reads, under their own row rules.
    "public.pageant_contestant": "user",
    "public.status": "user",
    // Picks among rows that anyone reads.
    "public.offered_vote_packages": "visitor",
    // Says only that a number is taken, which registering with it would say too.
    "public.pageant_number_is_taken": "user",
    // Sums under the caller's row rules, which show only their own revenue.
    "public.pageant_revenue": "user",
  },
  readableTables: {
    // Events, their prices and the contestants past review are published.
    pageant_events: "visitor",
    vote_packages: "visitor",
    pageant_contestants: "visitor",
    contestant_total_votes: "visitor",
  },
} satisfies Reviewed;
