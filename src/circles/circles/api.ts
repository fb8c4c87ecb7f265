import { infiniteQueryOptions, queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const PAGE_SIZE = 20;

export type CircleLevel = 1 | 2;
export type TeamFilter = "all" | "active" | "pending";

const memberSchema = z.object({
  referred_id: z.string(),
  circle_level: z.literal([1, 2]),
  status: z.string(),
  is_valid: z.boolean(),
  created_at: z.string(),
  display_name: z.nullable(z.string()),
  avatar_url: z.nullable(z.string()),
  zumi_number: z.nullable(z.string()),
  kyc_level: z.nullable(z.number()),
  via_name: z.nullable(z.string()),
});

export type CircleMember = z.infer<typeof memberSchema>;

/** The signed-in user's circle counts, point totals and waiting rewards. */
export const circleSummaryQuery = queryOptions({
  queryKey: ["circle-summary"],
  queryFn: () => unwrap(supabase.rpc("my_circle_summary").single()),
});

/** `before` is a row's `created_at` exactly as it came: a `Date` would drop the microseconds that order rows. */
async function readMembers(level: CircleLevel, filter: TeamFilter, before: string) {
  let query = supabase.from("circle_members").select().eq("circle_level", level);
  if (filter !== "all") query = query.eq("is_valid", filter === "active");
  if (before) query = query.lt("created_at", before);
  const rows = await unwrap(query.order("created_at", { ascending: false }).limit(PAGE_SIZE));
  return z.array(memberSchema).parse(rows);
}

/** One of the signed-in user's circles, newest member first. */
export const membersQuery = (level: CircleLevel, filter: TeamFilter = "all") =>
  infiniteQueryOptions({
    queryKey: ["circle-members", level, filter],
    queryFn: ({ pageParam }) => readMembers(level, filter, pageParam),
    initialPageParam: "",
    getNextPageParam: (page) => (page.length === PAGE_SIZE ? page.at(-1)?.created_at : undefined),
    gcTime: 0,
  });
