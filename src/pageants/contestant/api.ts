/*
 * Fetches a contestant's public profile and checks its shape before the page uses it. The query
 * separates three outcomes: a profile, null for a contestant who was not found, and a thrown error
 * for other failures.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { resultFromPayload } from "@/core/backend/apiResult";
import { fetchFunction } from "@/core/backend/callApi";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { PAGEANT_KEY } from "../events/api";

/**
 * Keys not listed here are stripped in parsing, so a new field must be added before the page can
 * read it. The theme passes through unchecked.
 */
const profileSchema = z.object({
  event: z.object({
    id: z.string(),
    name: z.string(),
    status: z.string(),
    voting_ends_at: z.nullable(z.string()),
    theme_config: z.unknown(),
  }),
  contestant: z.object({
    id: z.string(),
    display_name: z.string(),
    country_code: z.string(),
    contestant_number: z.number(),
    bio: z.nullable(z.string()),
    status: z.string(),
    total_votes: z.number(),
    total_engagement_points: z.number(),
  }),
  avatar: z.nullable(z.object({ full_url: z.nullable(z.string()) })),
  kb_items: z.array(z.object({ tags: z.object({ label: z.string() }), content_text: z.string() })),
});

export type ContestantProfile = z.infer<typeof profileSchema>;

/** Null for a contestant who does not exist or is still under review. */
export const contestantProfileQuery = (slug: string, number: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "contestant", slug, number],
    // Anonymous visitors may call this, as the page is public.
    async queryFn() {
      const response = await unwrap(
        fetchFunction("pageant-contestant-public", { query: { slug, number }, allowAnonymous: true }),
      );
      const { data, error } = resultFromPayload(await response.json());
      // Must come before the general check, or a missing contestant would be thrown as an error
      // and the page could not show its empty state.
      if (error?.code === "contestant_not_found") return null;
      if (error) throw new BackendError(error);
      return profileSchema.parse(data);
    },
  });
